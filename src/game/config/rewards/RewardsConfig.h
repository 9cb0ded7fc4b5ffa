#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/basics/enums/LevelEnums.h"
#include "game/config/BaseConfig.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

struct RewardItem;

/// A list of rewards. The records that derive from it add what the rewards are for.
struct DefaultReward {
    std::vector<RewardItemInfo> Rewards;
};

/// What every won level gives.
struct LevelReward : DefaultReward {
    std::vector<std::shared_ptr<RewardItem>> LevelFinishRewardItems() const;
};

/// What a won level of that grade gives in addition.
struct DifficultyReward : DefaultReward {
    Rerorod::DifficultyGrade DifficultyGrade = Rerorod::DifficultyGrade::Normal;

    std::vector<std::shared_ptr<RewardItem>> DifficultRewardItems() const;
};

/// What starts a prestige run off.
struct PrestigeRewards : DefaultReward {
    int32_t PrestigeRound = 0;
};

/// The rewards of all won levels and of prestige runs. A level's own record may add others.
struct RewardsConfig : BaseConfig {
    Rerorod::LevelReward LevelReward;
    std::vector<DifficultyReward> DifficultyRewards;  // the first of a grade counts
    PrestigeRewards PrestigeReward;
};

/// An amount of coins.
struct CoinPackInfo {
    int32_t Value = 0;
};

/// An amount of coins with its price and the picture that offers it.
struct SoftPackageInfo {
    int32_t Amount = 0;
    int32_t Price = 0;
    std::string Image;
};

}  // namespace Rerorod
