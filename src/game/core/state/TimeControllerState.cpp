#include "game/core/state/TimeControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TimeControllerState, "Rerorod.Core.Controller.State.TimeControllerState") {
    type.base<BaseState>();
    type.member("TimeCheatOffset", &TimeControllerState::TimeCheatOffset);
    type.member("LastTime", &TimeControllerState::LastTime);
    type.member("LastLoginTime", &TimeControllerState::LastLoginTime);
    type.member("WrongBy", &TimeControllerState::WrongBy);
}

}  // namespace Rerorod
