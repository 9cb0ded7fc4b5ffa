#include "game/core/environment/RateDialogController.h"

#include "game/core/environment/RateDialogControllerState.h"

namespace Rerorod {

RateDialogController::RateDialogController(GameState& owner) : StateController(owner) {}
RateDialogController::~RateDialogController() = default;

}  // namespace Rerorod
