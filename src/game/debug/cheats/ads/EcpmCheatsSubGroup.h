#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// What the rules for ads and sales take the player's ads to earn.
class EcpmCheatsSubGroup final : public CheatsGroup {
public:
    EcpmCheatsSubGroup();
};

}  // namespace Rerorod
