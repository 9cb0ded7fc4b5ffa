#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Cheats for a kitchen's upgrades. No menu has it.
class UpgradesCheatsSubGroup final : public CheatsGroup {
public:
    UpgradesCheatsSubGroup();
};

}  // namespace Rerorod
