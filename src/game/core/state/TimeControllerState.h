#pragma once

#include "game/core/state/BaseState.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct TimeControllerState : BaseState {
    int32_t TimeCheatOffset = 0;  // seconds; production builds ignore it
    Runtime::DateTime LastTime;
    Runtime::DateTime LastLoginTime;
};

}  // namespace Rerorod
