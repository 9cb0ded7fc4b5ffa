#include "game/core/rewards/RewardsControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PendingReward, "Rerorod.Core.Controller.State.PendingReward") {
    type.member("RewardItemInfos", &PendingReward::RewardItemInfos);
    type.member("Source", &PendingReward::Source);
}

DESCRIBE(RewardsControllerState, "Rerorod.Core.Controller.State.RewardsControllerState") {
    type.base<BaseState>();
    type.member("PendingRewards", &RewardsControllerState::PendingRewards);
    type.member("PurchasesRewards", &RewardsControllerState::PurchasesRewards);
    type.member("BrainCloudCompensationRewards", &RewardsControllerState::BrainCloudCompensationRewards);
    type.member("LiveEventRewards", &RewardsControllerState::LiveEventRewards);
}

}  // namespace Rerorod
