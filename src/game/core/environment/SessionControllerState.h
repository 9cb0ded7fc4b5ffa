#pragma once

#include "game/core/state/BaseState.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct SessionControllerState : BaseState {
    int32_t CurrentSessionId = 0;
    Runtime::DateTime CurrentSessionStartTime;
    Runtime::DateTime PreviousSessionStartTime;
    Runtime::DateTime InstallDate;
    bool IsSessionStarted = false;  // since the last load; not saved
};

}  // namespace Rerorod
