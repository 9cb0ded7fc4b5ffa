#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Sets, adds and spends coins.
class BalanceCheatsSubGroup final : public CheatsGroup {
public:
    BalanceCheatsSubGroup();
};

}  // namespace Rerorod
