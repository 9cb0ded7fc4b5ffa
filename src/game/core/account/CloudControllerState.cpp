#include "game/core/account/CloudControllerState.h"

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CloudControllerState, "Rerorod.Core.Controller.State.CloudControllerState") {
    using State = CloudControllerState;
    type.base<BaseState>();
    type.property("CfgVer", &State::CfgVer).note(QL::JsonName{"cfg_ver"});
    type.member("NextEntityVersion", &State::NextEntityVersion);
    type.member("LoginRewardReceived", &State::LoginRewardReceived);
    type.member("LaunchReminderTimeoutEnd", &State::LaunchReminderTimeoutEnd);
    type.member("RegularReminderTimeoutEnd", &State::RegularReminderTimeoutEnd);
    type.member("YouSureWarningTimeoutEnd", &State::YouSureWarningTimeoutEnd);
    type.member("IsAnonymousStateUploadOverrideEnabled", &State::IsAnonymousStateUploadOverrideEnabled);
}

}  // namespace Rerorod
