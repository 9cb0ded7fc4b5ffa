#include "game/core/ads/placements/IAdPlacementHandler.h"

#include "game/core/rewards/RewardsController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

void GrantAdReward(const std::vector<RewardItemInfo>& reward, const std::string& source) {
    GameState& state = GameState::Instance();
    const UnsaveGroup group = state.BeginGroupSave();
    state.RewardsController->AddPendingRewards(reward, source);
    state.RewardsController->CollectAllPendingRewards();
}

}  // namespace Rerorod
