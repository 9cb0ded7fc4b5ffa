#include "game/core/rewards/RewardsController.h"

#include "game/core/rewards/RewardsControllerState.h"

namespace Rerorod {

RewardsController::RewardsController(GameState& owner, OrvantaContext&) : StateController(owner) {}
RewardsController::~RewardsController() = default;

}  // namespace Rerorod
