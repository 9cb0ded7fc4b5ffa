#include "game/core/live_events/CascadeEventController.h"

#include "game/core/live_events/CascadeEventControllerState.h"

namespace Rerorod {

CascadeEventController::CascadeEventController(GameState& owner, OrvantaContext&) : StateController(owner) {}
CascadeEventController::~CascadeEventController() = default;

}  // namespace Rerorod
