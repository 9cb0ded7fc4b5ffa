#include "game/core/live_events/PrestigeLeaderboardController.h"

#include "game/core/live_events/PrestigeLeaderboardState.h"

namespace Rerorod {

PrestigeLeaderboardController::PrestigeLeaderboardController(GameState& owner, TimeController&,
                                                             ProgressController&, CurrencyController&,
                                                             QL::IConfigsLoader&, PlayerInfoController&)
    : StateController(owner) {}
PrestigeLeaderboardController::~PrestigeLeaderboardController() = default;

}  // namespace Rerorod
