#include "game/core/boosters/RandomBoosterController.h"

#include "game/core/boosters/RandomBoosterState.h"

namespace Rerorod {

RandomBoosterController::RandomBoosterController(GameState& owner, OrvantaContext&, ProgressController&,
                                                 BoostersController&)
    : StateController(owner) {}
RandomBoosterController::~RandomBoosterController() = default;

}  // namespace Rerorod
