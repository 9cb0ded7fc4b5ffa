/*
 * Starts step 0 only where the booster is active, and halts the level and finishes the visitors
 * only once that step has begun.
 */
#include "game/kitchen/tutorials/BaseBoosterKitchenTutorialHandler.h"

#include "game/core/state/GameState.h"
#include "game/screens/boosters/BoosterManager.h"

namespace Rerorod {

bool BaseBoosterKitchenTutorialHandler::TryStartTutorial(const Targets& targets) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters || !boosters->IsBoosterActive({BoosterType()}) || !TryStartStep(0, targets)) return false;
    PauseLevel();
    FinishVisitors();
    return true;
}

}  // namespace Rerorod
