#include "game/core/abtests/AbTestController.h"

#include "game/core/abtests/AbTestControllerState.h"

namespace Rerorod {

AbTestController::AbTestController(GameState& owner, AbTestConfigSelectionController&)
    : StateController(owner) {}
AbTestController::~AbTestController() = default;

}  // namespace Rerorod
