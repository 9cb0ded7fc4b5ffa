#include "game/core/loading/BundleController.h"

namespace Rerorod {

BundleController::BundleController(GameState& owner, OrvantaContext&) : StateController(owner) {}
BundleController::~BundleController() = default;

}  // namespace Rerorod
