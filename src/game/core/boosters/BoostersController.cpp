#include "game/core/boosters/BoostersController.h"

#include "game/core/boosters/BoostersControllerState.h"

namespace Rerorod {

BoostersController::BoostersController(GameState& owner, TimeController&, QL::IConfigsLoader&)
    : StateController(owner) {}
BoostersController::~BoostersController() = default;

}  // namespace Rerorod
