#include "game/core/account/CompensationsControllerState.h"

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CompensationsControllerState, "Rerorod.Core.Controller.State.CompensationsControllerState") {
    using State = CompensationsControllerState;
    type.base<BaseState>();
    type.property("CfgVer", &State::CfgVer).note(QL::JsonName{"cfg_ver"});
    type.member("ReceivedCompensationEntityIds", &State::ReceivedCompensationEntityIds);
}

}  // namespace Rerorod
