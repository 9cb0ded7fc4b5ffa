#pragma once

#include <optional>

#include "game/core/state/BaseState.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct TimeControllerState : BaseState {
    int32_t TimeCheatOffset = 0;  // seconds; production builds ignore it
    Runtime::DateTime LastTime;
    Runtime::DateTime LastLoginTime;
    std::optional<Runtime::TimeSpan> WrongBy;  // while the date cannot be right: how far it has gone back
};

}  // namespace Rerorod
