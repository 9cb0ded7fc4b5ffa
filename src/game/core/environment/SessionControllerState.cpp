/*
 * Describes the session's fields to the runtime by name. IsSessionStarted is not among them: if it
 * came back as true, PostLoad would return early and count no session.
 */
#include "game/core/environment/SessionControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SessionControllerState, "Rerorod.Core.Controller.SessionControllerState") {
    type.base<BaseState>();
    type.member("CurrentSessionId", &SessionControllerState::CurrentSessionId);
    type.member("CurrentSessionStartTime", &SessionControllerState::CurrentSessionStartTime);
    type.member("PreviousSessionStartTime", &SessionControllerState::PreviousSessionStartTime);
    type.member("InstallDate", &SessionControllerState::InstallDate);
}

}  // namespace Rerorod
