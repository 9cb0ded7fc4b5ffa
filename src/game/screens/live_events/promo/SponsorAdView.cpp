#include "game/screens/live_events/promo/SponsorAdView.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/StartStarter.h"
#include "game/screens/shop/buttons/AdButton.h"

namespace Rerorod {

DESCRIBE(SponsorAdView, "Rerorod.Room.SponsorAdView") {
    type.base<BaseMetaComponent>();
    type.member("Button", &SponsorAdView::Button);
}

void SponsorAdView::Init(StartStarter& starter) {
    _windowsHelper = starter.WindowsHelper;
    RefreshView();
}

void SponsorAdView::RefreshView() {
    if (!IsAdOffered(SponsorChestAd)) return Hide();
    GameState::Instance().AdvertisementController->OnResetDayInfo.Subscribe(
        this, {this, &SponsorAdView::RefreshView});
    Button->RemoveAllAndAddListener({this, &SponsorAdView::ShowPreview});
    _reward = GameState::TryGetManager<AdvertisementManager>()->GetPlaceReward(SponsorChestAd);
}

void SponsorAdView::DeInit() {
    if (const GameState* state = GameState::Find())
        state->AdvertisementController->OnResetDayInfo.Unsubscribe({this, &SponsorAdView::RefreshView});
}

bool SponsorAdView::CanShowAd() {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    return ads && ads->CanShowAd(SponsorChestAd);
}

QL::TimeDelta SponsorAdView::RemainTime() {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    return ads ? ads->GetRemainingCooldown(SponsorChestAd) : QL::TimeDelta();
}

void SponsorAdView::ShowPreview() {
    const bool hasNetwork = !InternetWatcher::IsInternetMissing();
    if (hasNetwork && CanShowAd())
        _windowsHelper->ShowSponsorAdPreviewWindow(_reward,
                                                   Runtime::Action(this, &SponsorAdView::RefreshView));
    else
        CommonWindowsHelper::ShowNoInternetConnectionErrorWindow({}, hasNetwork);
}

}  // namespace Rerorod
