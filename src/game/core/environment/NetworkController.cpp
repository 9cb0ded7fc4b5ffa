#include "game/core/environment/NetworkController.h"

namespace Rerorod {

NetworkController::NetworkController(GameState& owner, DefsController&) : BaseStateController(owner) {}
NetworkController::~NetworkController() = default;

}  // namespace Rerorod
