/*
 * Describes the vibration record to the runtime type system, with its base and its one switch.
 */
#include "game/core/sound/VibrationControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(VibrationControllerState, "Rerorod.Core.Controller.State.VibrationControllerState") {
    type.base<BaseState>();
    type.member("Enabled", &VibrationControllerState::Enabled);
}

}  // namespace Rerorod
