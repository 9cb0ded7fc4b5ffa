#include "game/core/account/CompensationsController.h"

#include "game/core/account/CompensationsControllerState.h"

namespace Rerorod {

CompensationsController::CompensationsController(GameState& owner) : StateController(owner) {}
CompensationsController::~CompensationsController() = default;

}  // namespace Rerorod
