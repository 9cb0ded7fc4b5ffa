#pragma once

#include <string>
#include <vector>

#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/state/BaseState.h"

namespace Rerorod {

struct PendingReward {
    std::vector<RewardItemInfo> RewardItemInfos;
    std::string Source = "unknown";
};

struct RewardsControllerState : BaseState {
    std::vector<PendingReward> PendingRewards;
    std::vector<PendingReward> PurchasesRewards;
    std::vector<PendingReward> BrainCloudCompensationRewards;
    std::vector<PendingReward> LiveEventRewards;
};

}  // namespace Rerorod
