/*
 * Registers both state structs with the runtime's description system, under string names for the
 * types and their members.
 */
#include "game/core/tutorials/TutorialsControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TutorialsRestaurantState, "Rerorod.Core.Controller.State.TutorialsRestaurantState") {
    type.member("ShownTutorials", &TutorialsRestaurantState::ShownTutorials);
    type.member("TutorialsShownLevel", &TutorialsRestaurantState::TutorialsShownLevel);
}

DESCRIBE(TutorialsControllerState, "Rerorod.Core.Controller.State.TutorialsControllerState") {
    type.base<BaseState>();
    type.member("Enabled", &TutorialsControllerState::Enabled);
    // Inherited from RestaurantDependentState, yet listed here, because the base named above is
    // BaseState.
    type.member("RestaurantStatesByName", &TutorialsControllerState::RestaurantStatesByName);
}

}  // namespace Rerorod
