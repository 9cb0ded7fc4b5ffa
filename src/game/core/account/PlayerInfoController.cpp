#include "game/core/account/PlayerInfoController.h"

#include "game/core/account/PlayerInfoState.h"

namespace Rerorod {

PlayerInfoController::PlayerInfoController(GameState& owner) : StateController(owner) {}
PlayerInfoController::~PlayerInfoController() = default;

}  // namespace Rerorod
