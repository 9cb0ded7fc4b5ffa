#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Shifts the game's clock.
class TimeCheatsSubGroup final : public CheatsGroup {
public:
    TimeCheatsSubGroup();
};

}  // namespace Rerorod
