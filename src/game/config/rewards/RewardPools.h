#pragma once

#include <vector>

#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

/// A reward that a pool draws more often the heavier it is.
struct WeightedRewardItemInfo : RewardItemInfo {
    int32_t Weight = 0;
};

/// Rewards of which chance picks one.
struct SingleRewardPool {
    int32_t Index = 0;
    std::vector<WeightedRewardItemInfo> Rewards;

    /// One of the rewards, by weight. Kinds in the skip list are taken only when ten draws found no other.
    /// Null for an empty pool.
    static const WeightedRewardItemInfo* GetRandomReward(
        const std::vector<WeightedRewardItemInfo>& rewardPool, const std::vector<RewardItemInfo>& skipList);
    /// Unknown types never count as the same.
    static bool IsRewardListContainsSameTypeItem(const std::vector<RewardItemInfo>& skipList,
                                                 const RewardItemInfo& item);
};

/// Rewards of which chance picks several, of different kinds as far as there are.
struct MultipleRewardPool : SingleRewardPool {
    int32_t RewardCount = 1;

    std::vector<RewardItemInfo> GetRewards() const;
};

}  // namespace Rerorod
