/*
 * Wires the rewarded ad break to its reward. Init asks the ad manager once for what the placement
 * gives, draws the first item and hooks up the claim button; OnWatched hands over that same stored
 * reward after a watched ad.
 */
#include "game/screens/ads/AdBreakV2Overlay.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/state/GameState.h"
#include "game/screens/ads/AdBreakV2RewardItemView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AdBreakV2Overlay, "Rerorod.Level.UI.AdBreak.V2.AdBreakV2Overlay") {
    type.base<BaseAdBreakOverlay>();
    type.member("RewardItemView", &AdBreakV2Overlay::RewardItemView);
    type.member("RewardButton", &AdBreakV2Overlay::RewardButton);
}

void AdBreakV2Overlay::Init(LevelStarter& starter) {
    BaseAdBreakOverlay::Init(starter);
    if (const auto ads = GameState::TryGetManager<AdvertisementManager>())
        _reward = ads->GetPlaceReward(Placement());
    // With no manager or no reward, the view and button stay as the scene has them, and TryShow
    // keeps refusing because _reward is still empty.
    if (_reward.empty()) return;
    RewardItemView->Init(_reward.front());
    RewardButton->RemoveAllAndAddListener({this, &AdBreakV2Overlay::OnClaimButtonClicked});
}

void AdBreakV2Overlay::OnWatched() {
    GrantAdReward(_reward, "rewarded_ad_break");
}

}  // namespace Rerorod
