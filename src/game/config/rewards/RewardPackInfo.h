#pragma once

#include <string>
#include <vector>

#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

/// Rewards that are given together, under the name by which offers, stages of events and sales ask for them.
struct RewardPackInfo {
    std::string Name;
    std::vector<RewardItemInfo> Rewards;

    /// The coins of the first reward that gives any.
    int32_t SoftCurrencyCount() const;
    /// Coins without boosters: the shop shows such packs among the coins.
    bool IsSoftRewardPack() const;
};

}  // namespace Rerorod
