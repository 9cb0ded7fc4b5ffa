#include "game/core/loading/SceneController.h"

namespace Rerorod {

SceneController::SceneController(GameState& owner, OrvantaContext&) : StateController(owner) {}
SceneController::~SceneController() = default;

}  // namespace Rerorod
