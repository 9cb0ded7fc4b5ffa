#include "game/core/live_events/TournamentController.h"

#include "game/core/live_events/TournamentControllerState.h"

namespace Rerorod {

TournamentController::TournamentController(GameState& owner, OrvantaContext&, TimeController&,
                                           ProgressController&, PlayerInfoController&)
    : StateController(owner) {}
TournamentController::~TournamentController() = default;

}  // namespace Rerorod
