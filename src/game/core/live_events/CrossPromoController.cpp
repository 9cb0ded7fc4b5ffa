#include "game/core/live_events/CrossPromoController.h"

#include "game/core/live_events/CrossPromoControllerState.h"

namespace Rerorod {

CrossPromoController::CrossPromoController(GameState& owner, TimeController&, QL::IConfigsLoader&)
    : StateController(owner) {}
CrossPromoController::~CrossPromoController() = default;

}  // namespace Rerorod
