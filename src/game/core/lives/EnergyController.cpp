#include "game/core/lives/EnergyController.h"

#include "game/core/lives/EnergyControllerState.h"

namespace Rerorod {

EnergyController::EnergyController(GameState& owner, DefsController&, TimeController&)
    : StateController(owner) {}
EnergyController::~EnergyController() = default;

}  // namespace Rerorod
