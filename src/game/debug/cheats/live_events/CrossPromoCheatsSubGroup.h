#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Pretends that our other games are installed. No menu has it.
class CrossPromoCheatsSubGroup final : public CheatsGroup {
public:
    CrossPromoCheatsSubGroup();
};

}  // namespace Rerorod
