/*
 * Gives four of the scene controllers their constructors, which pass just the GameState on to the
 * base, and their destructors.
 */
#include "game/core/controller/SceneControllers.h"

#include "game/core/controller/state/PlayerStates.h"

namespace Rerorod {

SceneController::SceneController(GameState& owner, OrvantaContext&) : StateController(owner) {}
SceneController::~SceneController() = default;

BundleController::BundleController(GameState& owner, OrvantaContext&) : StateController(owner) {}
BundleController::~BundleController() = default;

LevelFontController::LevelFontController(GameState& owner) : StateController(owner) {}
// Kept out of the header, where the state struct is only forward-declared.
LevelFontController::~LevelFontController() = default;

TutorialsController::TutorialsController(GameState& owner) : StateController(owner) {}
TutorialsController::~TutorialsController() = default;

}  // namespace Rerorod
