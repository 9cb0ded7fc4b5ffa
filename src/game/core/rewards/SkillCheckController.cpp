#include "game/core/rewards/SkillCheckController.h"

#include "game/config/rewards/SkillCheckConfig.h"
#include "game/core/context/OrvantaContext.h"

namespace Rerorod {

SkillCheckController::SkillCheckController(GameState& owner, OrvantaContext& context)
    : StateController(owner), _context(context) {}

SkillCheckController::~SkillCheckController() = default;

void SkillCheckController::TryRefreshConfig() {
    _config = _context.ConfigsLoader->GetLatest<SkillCheckConfig>();
}

bool SkillCheckController::CanShowSkillCheckBlock(int32_t coins, int32_t level) const {
    return FindInfo(static_cast<float>(coins), level) != nullptr;
}

float SkillCheckController::GetMultiplicationRewards(SkillCheckPosition position, float curCoins,
                                                     int32_t curLevel) const {
    const MultiplicationInfo* info = FindInfo(curCoins, curLevel);
    if (!info) return 0;
    for (const SkillCheckReward& reward : info->MultiplicationRewards) {
        if (reward.Position == position) return reward.MultValue;
    }
    return 1;
}

const MultiplicationInfo* SkillCheckController::FindInfo(float coins, int32_t level) const {
    if (!_config) return nullptr;
    const MultiplicationInfo* best = nullptr;
    for (const MultiplicationInfo& info : _config->MultiplicationInfos) {
        const bool applies = info.StartLevel <= level && static_cast<float>(info.MinCoinsForMult) <= coins;
        if (applies && (!best || info.MinCoinsForMult > best->MinCoinsForMult)) best = &info;
    }
    return best;
}

}  // namespace Rerorod
