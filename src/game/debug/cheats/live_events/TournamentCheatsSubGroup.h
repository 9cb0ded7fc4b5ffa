#pragma once

#include "engine/tasks/Task.h"
#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Shows only while there is a tournament. No menu has it.
class TournamentCheatsSubGroup final : public CheatsGroup {
public:
    TournamentCheatsSubGroup();

private:
    /// On the main screen they fly into the tournament's button, like those of a won level.
    static Engine::Task<> AddItems(int32_t count);
};

}  // namespace Rerorod
