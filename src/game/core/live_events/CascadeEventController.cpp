#include "game/core/live_events/CascadeEventController.h"

#include "game/core/live_events/CascadeEventControllerState.h"

namespace Rerorod {

CascadeEventController::CascadeEventController(GameState& owner, OrvantaContext& context)
    : StateController(owner), _context(context) {}
CascadeEventController::~CascadeEventController() = default;

}  // namespace Rerorod
