#include "game/core/tutorials/TutorialsController.h"

#include "game/core/tutorials/TutorialsControllerState.h"

namespace Rerorod {

TutorialsController::TutorialsController(GameState& owner) : StateController(owner) {}
TutorialsController::~TutorialsController() = default;

}  // namespace Rerorod
