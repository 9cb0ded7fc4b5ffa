#pragma once

#include "game/core/state/BaseState.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct CloudControllerState : BaseState {
    int32_t CfgVer() const override { return 0; }

    int32_t NextEntityVersion = -1;
    bool LoginRewardReceived = false;
    Runtime::DateTime LaunchReminderTimeoutEnd;
    Runtime::DateTime RegularReminderTimeoutEnd;
    Runtime::DateTime YouSureWarningTimeoutEnd;
    bool IsAnonymousStateUploadOverrideEnabled = false;
};

}  // namespace Rerorod
