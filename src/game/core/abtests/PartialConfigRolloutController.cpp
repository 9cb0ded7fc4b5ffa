#include "game/core/abtests/PartialConfigRolloutController.h"

namespace Rerorod {

PartialConfigRolloutController::PartialConfigRolloutController(GameState& owner, OrvantaContext&)
    : StateController(owner) {}
PartialConfigRolloutController::~PartialConfigRolloutController() = default;

}  // namespace Rerorod
