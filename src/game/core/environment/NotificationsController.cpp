/*
 * Defines the constructor and destructor where the state's type is complete; the header only
 * declares that type.
 */
#include "game/core/environment/NotificationsController.h"

#include "game/core/environment/NotificationsControllerState.h"

namespace Rerorod {

NotificationsController::NotificationsController(GameState& owner) : StateController(owner) {}
NotificationsController::~NotificationsController() = default;

}  // namespace Rerorod
