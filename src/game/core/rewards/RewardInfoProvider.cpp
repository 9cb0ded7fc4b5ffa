/*
 * Works out rewards from the latest rewards config and, for levels, the state of one booster.
 * TryLoadConfig has to run before the getters, which read the config pointer unchecked. The lists
 * are handed out as copies, while PrestigeReward returns a reference into the loaded config.
 */
#include "game/core/rewards/RewardInfoProvider.h"

#include <algorithm>

#include "game/basics/enums/RewardEnums.h"
#include "game/config/boosters/BalanceInfo.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/rewards/RewardsConfig.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "ql/configs/loader/IConfigsLoader.h"

namespace Rerorod {

void RewardInfoProvider::TryLoadConfig() {
    _config = _configsLoader.GetLatest<RewardsConfig>();
    // Without a config an empty one stands in, so the getters find a valid pointer and fall back
    // on its defaults.
    if (!_config) _config = std::make_shared<RewardsConfig>();
}

const PrestigeRewards& RewardInfoProvider::PrestigeReward() const {
    return _config->PrestigeReward;
}

std::vector<RewardItemInfo> RewardInfoProvider::CommonLevelRewards() const {
    std::vector<RewardItemInfo> rewards = _config->LevelReward.Rewards;
    const GameState& state = GameState::Instance();
    if (!state.BoostersController->IsEndlessBoosterActive(BoosterType::AdditionalReward)) return rewards;

    // A negative percentage counts as 0, so the booster cannot lower a reward.
    const int32_t percent =
        std::max(state.DefsController->BalanceInfo()->BoosterParams.AdditionalReward.LevelRewardPercent, 0);
    // 50 percent gives a factor of 1.5; the cast keeps 50 / 100 from becoming 0 in whole numbers.
    // This changes the local copy, not the shared config.
    for (RewardItemInfo& reward : rewards) reward.Multiply(1 + static_cast<float>(percent) / 100);
    return rewards;
}

std::vector<RewardItemInfo> RewardInfoProvider::GetLevelFinishRewardItems(const LevelInfo& levelInfo) const {
    return SumRewards(CommonLevelRewards(), levelInfo.RewardInfos);
}

std::vector<RewardItemInfo> RewardInfoProvider::GetCrosswordsLevelFinishRewardItems(
    const CrosswordsLevelInfo& levelInfo) const {
    return SumRewards(CommonLevelRewards(), levelInfo.RewardInfos);
}

std::vector<RewardItemInfo> RewardInfoProvider::GetLevelDifficultyRewardItems(DifficultyGrade grade) const {
    // The first entry of the grade wins if there are several.
    for (const DifficultyReward& reward : _config->DifficultyRewards) {
        if (reward.DifficultyGrade == grade) return reward.Rewards;
    }
    return {};
}

}  // namespace Rerorod
