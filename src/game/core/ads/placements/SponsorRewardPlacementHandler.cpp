#include "game/core/ads/placements/SponsorRewardPlacementHandler.h"

#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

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

}  // namespace Rerorod
