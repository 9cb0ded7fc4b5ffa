#pragma once

#include "game/basics/enums/RewardEnums.h"
#include "game/core/state/BaseState.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

struct CurrencyControllerState : BaseState {
    int32_t CfgVer() const override { return 1; }

    Runtime::OrderedMap<CurrencyType, int32_t> Currencies;
    bool IsMigrated050 = false;  // prices became ten times what they were, and so did the player's coins
};

}  // namespace Rerorod
