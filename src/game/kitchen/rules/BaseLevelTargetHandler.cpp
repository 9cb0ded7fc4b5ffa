/*
 * Keeps the progress towards a level's target and picks the handler that counts it. Subclasses
 * feed AddProgress, which drops the amount for good while the level is not active.
 */
#include "game/kitchen/rules/BaseLevelTargetHandler.h"

#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/ILevelSession.h"
#include "game/events/LevelEvents.h"
#include "game/kitchen/rules/DishLevelTargetHandler.h"
#include "game/kitchen/rules/LikeLevelTargetHandler.h"
#include "game/kitchen/rules/MoneyTargetHandler.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

void BaseLevelTargetHandler::AddProgress(int32_t amount) {
    if (!CurLevelActive()) return;
    _curLevelTargetProgress += amount;
    // The event carries the new total and not the step: at 3, an amount of 2 reports 5. The total
    // is not capped at the target.
    QL::EventManager::Fire(LevelTargetProgressChanged{_curLevelTargetProgress});
}

std::shared_ptr<BaseLevelTargetHandler> CreateLevelTargetHandler(const LevelTargetInfo& target) {
    if (target.Type == LevelTarget::dish)
        return std::make_shared<DishLevelTargetHandler>(target.Count, IsLevelBeingPlayed);
    if (target.Type == LevelTarget::like)
        return std::make_shared<LikeLevelTargetHandler>(target.Count, IsLevelBeingPlayed);
    // Whatever is neither a dish nor a like target is counted as money.
    return std::make_shared<MoneyTargetHandler>(target.Count, IsLevelBeingPlayed);
}

}  // namespace Rerorod
