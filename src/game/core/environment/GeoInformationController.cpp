#include "game/core/environment/GeoInformationController.h"

#include "game/core/environment/GeoInformationControllerState.h"

namespace Rerorod {

GeoInformationController::GeoInformationController(GameState& owner) : StateController(owner) {}
GeoInformationController::~GeoInformationController() = default;

}  // namespace Rerorod
