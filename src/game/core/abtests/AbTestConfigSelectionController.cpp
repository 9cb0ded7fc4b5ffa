#include "game/core/abtests/AbTestConfigSelectionController.h"

#include "game/core/abtests/AfCampaignControllerState.h"

namespace Rerorod {

AbTestConfigSelectionController::AbTestConfigSelectionController(GameState& owner, OrvantaContext&)
    : StateController(owner) {}
AbTestConfigSelectionController::~AbTestConfigSelectionController() = default;

}  // namespace Rerorod
