#include "game/core/rewards/UpgradesController.h"

#include "game/core/rewards/UpgradesControllerState.h"

namespace Rerorod {

UpgradesController::UpgradesController(GameState& owner) : StateController(owner) {}
UpgradesController::~UpgradesController() = default;

}  // namespace Rerorod
