#include "game/core/levels/LevelFontController.h"

#include "game/core/levels/LevelFontControllerState.h"

namespace Rerorod {

LevelFontController::LevelFontController(GameState& owner) : StateController(owner) {}
LevelFontController::~LevelFontController() = default;

}  // namespace Rerorod
