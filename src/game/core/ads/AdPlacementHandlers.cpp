#include "game/core/ads/AdPlacementHandlers.h"

#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/SystemDialogs.h"

namespace Rerorod {

void GrantAdReward(const std::vector<RewardItemInfo>& reward, const std::string& source) {
    GameState& state = GameState::Instance();
    const UnsaveGroup group = state.BeginGroupSave();
    state.RewardsController->AddPendingRewards(reward, source);
    state.RewardsController->CollectAllPendingRewards();
}

void RewardWindowPlacementHandler::ShowRewardWindow() const {
    SystemDialogs::TryShowCommonRewardWindow().Forget();
    GameState::Instance().AdvertisementController->UpdateState();
}

void SponsorRewardPlacementHandler::TrySetSponsorAdLevel() const {
    GameState::Instance().AdvertisementController->TrySetSponsorAdUnlockedTime(
        AdvertisementManager::GetPlacementName(AdPlacementType::SponsorChest));
}

Runtime::DateTime SponsorRewardPlacementHandler::UnlockedTime() const {
    return GameState::Instance().AdvertisementController->SponsorAdUnlockedTime();
}

bool SponsorRewardPlacementHandler::IsWaitingNextLevelChestRv() const {
    constexpr AdPlacementType chest = AdPlacementType::SponsorChest;
    const AdvertisementController& ads = *GameState::Instance().AdvertisementController;
    const auto manager = GameState::TryGetManager<AdvertisementManager>();
    return ads.AdvertisementAvailable() && ads.IsRewardedVideosAvailable() && manager &&
           manager->IsPlacementAvailable(chest) && manager->GetRemainingAdCount(chest) > 0 &&
           !manager->CanShowAd(chest) && !manager->GetRemainingCooldown(chest).IsZero();
}

void DoubleRewardPlacementHandler::OnDoubleRewardAdComplete(bool success, int32_t addCurrencyAmount) const {
    if (!success || !GameState::TryGetManager<AdvertisementManager>()) return;
    GrantAdReward({{"Soft", RewardItemType::Currency, addCurrencyAmount, {}}}, "ad_level_double_reward");
}

}  // namespace Rerorod
