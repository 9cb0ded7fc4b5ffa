#pragma once

#include <memory>
#include <vector>

#include "game/basics/enums/LevelEnums.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

struct CrosswordsLevelInfo;
struct LevelInfo;
struct PrestigeRewards;
struct RewardsConfig;

/// Says what levels and prestige rounds pay, by the newest config of rewards.
class RewardInfoProvider {
public:
    explicit RewardInfoProvider(QL::IConfigsLoader& configsLoader) : _configsLoader(configsLoader) {}

    void TryLoadConfig();

    const PrestigeRewards& PrestigeReward() const;
    /// What every level pays, raised by a running booster, and the level's own rewards on top.
    std::vector<RewardItemInfo> GetLevelFinishRewardItems(const LevelInfo& levelInfo) const;
    std::vector<RewardItemInfo> GetCrosswordsLevelFinishRewardItems(
        const CrosswordsLevelInfo& levelInfo) const;
    /// For a win at the first try; empty for a grade that pays nothing more.
    std::vector<RewardItemInfo> GetLevelDifficultyRewardItems(DifficultyGrade grade) const;

private:
    std::vector<RewardItemInfo> CommonLevelRewards() const;

    QL::IConfigsLoader& _configsLoader;
    std::shared_ptr<const RewardsConfig> _config;
};

}  // namespace Rerorod
