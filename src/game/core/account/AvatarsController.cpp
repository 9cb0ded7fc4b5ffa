#include "game/core/account/AvatarsController.h"

namespace Rerorod {

AvatarsController::AvatarsController(GameState& owner, OrvantaContext&) : StateController(owner) {}
AvatarsController::~AvatarsController() = default;

}  // namespace Rerorod
