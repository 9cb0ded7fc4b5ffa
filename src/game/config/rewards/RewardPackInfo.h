#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

struct RewardItem;

/// Rewards that are given together, under the name by which offers, stages of events and sales ask for them.
struct RewardPackInfo {
    std::string Name;
    std::vector<RewardItemInfo> Rewards;

    /// Made when first asked for, then kept: later changes of the rewards do not reach it.
    const std::vector<std::shared_ptr<RewardItem>>& RewardItems() const;
    /// The coins of the first reward that gives any.
    int32_t SoftCurrencyCount() const;
    /// Counted and endless ones, in their order.
    std::vector<RewardItemInfo> Boosters() const;
    /// Coins without boosters: the shop shows such packs among the coins.
    bool IsSoftRewardPack() const;

private:
    mutable std::vector<std::shared_ptr<RewardItem>> _rewardItems;
};

}  // namespace Rerorod
