/*
 * Holds the string pairs that analytics sub-controllers keep in the save.
 */
#pragma once

#include <string>

#include "game/core/state/BaseState.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

struct AnalyticsControllerState : BaseState {
    Runtime::OrderedMap<std::string, std::string> SavedKeys;
};

}  // namespace Rerorod
