#include "game/core/ads/placements/DoubleRewardPlacementHandler.h"

#include "game/core/ads/AdvertisementManager.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

void DoubleRewardPlacementHandler::OnDoubleRewardAdComplete(bool success, int32_t addCurrencyAmount) const {
    if (!success || !GameState::TryGetManager<AdvertisementManager>()) return;
    GrantAdReward({{"Soft", RewardItemType::Currency, addCurrencyAmount, {}}}, "ad_level_double_reward");
}

}  // namespace Rerorod
