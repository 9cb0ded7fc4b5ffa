/*
 * Describes the state's fields to the runtime by name, on top of those of BaseState. The names are
 * plain strings, so renaming a C++ field does not change them.
 */
#include "game/core/environment/RateDialogControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RateDialogControllerState, "Rerorod.Core.Controller.State.RateDialogControllerState") {
    using State = RateDialogControllerState;
    type.base<BaseState>();
    type.member("IsRated", &State::IsRated);
    type.member("ShownTriggers", &State::ShownTriggers);
    type.member("LastRateWindowShowLevelIndex", &State::LastRateWindowShowLevelIndex);
}

}  // namespace Rerorod
