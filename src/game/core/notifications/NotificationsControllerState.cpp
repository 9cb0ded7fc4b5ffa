/*
 * Describes the notifications switch on top of what BaseState describes, under names spelled out
 * as strings apart from the C++ ones.
 */
#include "game/core/notifications/NotificationsControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(NotificationsControllerState, "Rerorod.Core.Controller.State.NotificationsControllerState") {
    type.base<BaseState>();
    type.member("NotificationsEnabled", &NotificationsControllerState::NotificationsEnabled);
}

}  // namespace Rerorod
