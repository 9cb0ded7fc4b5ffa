#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Cheats for lives; they can be set above the maximum.
class EnergyCheatsSubGroup final : public CheatsGroup {
public:
    EnergyCheatsSubGroup();

private:
    static void SetNewEnergyAmount(int32_t amount);
};

}  // namespace Rerorod
