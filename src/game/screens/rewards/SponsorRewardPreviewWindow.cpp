/*
 * Previews the rewards of the sponsor's chest and grants them after an ad. Init keeps the rewards
 * and the callback and fills the views. A click requests the ad, and its result arrives in
 * OnAdCompleted, which asks the window to hide either way but grants the kept rewards only on
 * success.
 */
#include "game/screens/rewards/SponsorRewardPreviewWindow.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/EnumFactories.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/ads/placements/SponsorRewardPlacementHandler.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "game/core/windows/HideWhenOnTop.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(SponsorRewardItemView, "Rerorod.Common.UI.SponsorRewardItemView") {
    type.base<Engine::Component>();
    type.member("Icon", &SponsorRewardItemView::Icon);
    type.member("CounterText", &SponsorRewardItemView::CounterText);
    type.member("SoftCurrencySprite", &SponsorRewardItemView::SoftCurrencySprite);
    type.member("BoosterEntries", &SponsorRewardItemView::BoosterEntries);
    type.member("LifeSprite", &SponsorRewardItemView::LifeSprite);
}

DESCRIBE(SponsorRewardPreviewWindow, "Rerorod.Common.UI.SponsorRewardPreviewWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("Views", &SponsorRewardPreviewWindow::Views);
    type.member("AdButton", &SponsorRewardPreviewWindow::AdButton);
}

void SponsorRewardItemView::Init(const RewardItemInfo& reward) {
    Owner().SetActive(true);
    if (reward.Type == RewardItemType::Booster) ShowBooster(reward);
    // A booster has been handled by now and leaves here. A kind that is none of the three leaves
    // too, with the icon and text the view already had.
    if (reward.Type != RewardItemType::Energy && reward.Type != RewardItemType::Currency) return;
    CounterText->Value = Runtime::ToText(reward.Value);
    Icon->Sprite = reward.Type == RewardItemType::Energy ? LifeSprite : SoftCurrencySprite;
}

BoosterType SponsorRewardItemView::GetBoosterType(const std::string& name) {
    return BoosterTypeFactory::Parse(name, BoosterType::None);
}

void SponsorRewardItemView::ShowBooster(const RewardItemInfo& reward) {
    // The amount is written before the name is parsed, so a booster with an unknown name or no
    // icon entry still shows its count, for example x3, beside the previous icon.
    CounterText->Value = Runtime::Format("x{0}", reward.Value);
    const BoosterType type = GetBoosterType(reward.Name);
    if (type == BoosterType::None) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Window,
                                  "SponsorRewardItemView.Init: BoosterType is not found for {0}",
                                  reward.Name);
        return;
    }
    const auto entry = std::ranges::find(BoosterEntries, type, &BoosterEntry::Type);
    if (entry != BoosterEntries.end())
        Icon->Sprite = entry->BundleIcon;
    else
        QL::Log::TraceErrorFormat(RerorodLogTag::Window,
                                  "SponsorRewardItemView.Init: Icon for BoosterType {0} is not found",
                                  reward.Name);
}

void SponsorRewardItemView::Deinit() {
    Owner().SetActive(false);
}

void SponsorRewardPreviewWindow::Init(std::vector<RewardItemInfo> reward,
                                      std::function<void()> onPlayerRewarded) {
    _reward = std::move(reward);
    _onPlayerRewarded = std::move(onPlayerRewarded);
    for (size_t i = 0; i < Views.size(); ++i) {
        // With three views and two rewards, the third view is switched off. Init on a view
        // switches it on again, so views can be filled repeatedly.
        if (i < _reward.size())
            Views[i]->Init(_reward[i]);
        else
            Views[i]->Deinit();
    }
    // Replacing the listeners keeps a repeated Init from making one click request several ads.
    AdButton->RemoveAllAndAddListener({this, &SponsorRewardPreviewWindow::OnWatchAdClick});
}

void SponsorRewardPreviewWindow::OnWatchAdClick() {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    // Without an ad to show, the window closes at once. Nothing is granted and the callback is not
    // called.
    if (!ads || !ads->CanShowAd(AdPlacementType::SponsorChest)) {
        Controller()->HideForce();
        return;
    }
    // The window may be gone by the time the ad ends, so the reference is checked before use.
    ads->TryRequestAd_SponsorChest([window = Engine::Ref(this)](bool success) {
        if (window) window->OnAdCompleted(success);
    });
}

void SponsorRewardPreviewWindow::OnAdCompleted(bool success) {
    // Hiding is requested before the rewards are granted, as granting may open the reward window.
    HideWhenOnTop(Controller());
    if (success) SetupRewardedView();
}

void SponsorRewardPreviewWindow::SetupRewardedView() {
    // All kept rewards are added, including those that had no view. This happens before the reward
    // window is asked for, and does not depend on the advertisement manager being there.
    GameState::Instance().RewardsController->AddPendingRewards(_reward, "ad_chest");
    if (const auto ads = GameState::TryGetManager<AdvertisementManager>()) {
        if (const auto* handler = ads->GetPlacementHandler<SponsorRewardPlacementHandler>())
            handler->ShowRewardWindow();
    }
    if (_onPlayerRewarded) _onPlayerRewarded();
}

}  // namespace Rerorod
