#include "game/core/environment/SessionController.h"

#include "game/core/environment/SessionControllerState.h"

namespace Rerorod {

SessionController::SessionController(GameState& owner) : StateController(owner) {}
SessionController::~SessionController() = default;

}  // namespace Rerorod
