#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Cheats for the player's cups, and for the strength of the opponents.
class PrestigeLeaderboardCheatsSubGroup final : public CheatsGroup {
public:
    PrestigeLeaderboardCheatsSubGroup();

private:
    /// A negative number takes them away, as far as there are any.
    static void TryAddCups(int32_t cups);
};

}  // namespace Rerorod
