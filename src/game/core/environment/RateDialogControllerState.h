/*
 * Holds what the rate dialog remembers: the answer, the trigger ids already used, and a level
 * count.
 */
#pragma once

#include <string>

#include "game/core/state/BaseState.h"
#include "runtime/OrderedSet.h"

namespace Rerorod {

struct RateDialogControllerState : BaseState {
    bool IsRated = false;
    Runtime::OrderedSet<std::string> ShownTriggers;
    int32_t LastRateWindowShowLevelIndex = 0;
};

}  // namespace Rerorod
