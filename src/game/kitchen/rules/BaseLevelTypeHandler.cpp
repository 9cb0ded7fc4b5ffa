/*
 * Settles a used-up limit: only a running session with an unmet target gives true, and a met
 * target completes the level.
 */
#include "game/kitchen/rules/BaseLevelTypeHandler.h"

#include "game/core/state/GameState.h"
#include "game/screens/level/LevelProcessManager.h"

namespace Rerorod {

bool BaseLevelTypeHandler::SettleAtLimit() {
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    if (!session) return false;
    if (!session->IsCompleteLevelTarget()) return true;
    session->StartCompleteLevel();
    return false;
}

}  // namespace Rerorod
