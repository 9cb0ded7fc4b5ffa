#include "game/screens/level/loss/LossEarningsWindow.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/localization/LocaleTextWithArguments.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/level/effects/CounterAnimationProvider.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LossEarningsWindow, "Rerorod.Windows.Kitchen.LossEarningsWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Kitchen});
    type.member("CoinsText", &LossEarningsWindow::CoinsText);
    type.member("AdsButton", &LossEarningsWindow::AdsButton);
    type.member("AdsButtonText", &LossEarningsWindow::AdsButtonText);
    type.member("CounterAnimation", &LossEarningsWindow::CounterAnimation);
}

void LossEarningsWindow::Init(const RewardItemInfo& coinReward, int32_t adMultiplier) {
    _coinReward = coinReward;
    _adMultiplier = adMultiplier;
    CoinsText->Value = Runtime::ToText(coinReward.Value);
    CounterAnimation->ForceSetCounter(coinReward.Value);
    AdsButton->Owner().SetActive(AdsOptionAvailable());
    AdsButtonText->SetLocalizationArguments(adMultiplier);
    AdsButton->RemoveAllAndAddListener({this, &LossEarningsWindow::ShowAdToMultiplyReward});
    StoreCoins(coinReward.Value);
}

bool LossEarningsWindow::AdsOptionAvailable() const {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    AdSkippedReason reason = AdSkippedReason::None;
    return _adMultiplier != 0 && ads &&
           (ads->CanShowAd(AdPlacement, reason) || reason == AdSkippedReason::AdNotReadyYet);
}

void LossEarningsWindow::ShowAdToMultiplyReward() {
    AdsButton->Hide();
    const bool hasBegun = ShowAdOrExplain(AdPlacement, [window = Engine::Ref(this)](bool success) {
        if (window) window->OnAdWatched(success);
    });
    if (!hasBegun) AdsButton->Show();
}

void LossEarningsWindow::OnAdWatched(bool success) {
    if (!success) return AdsButton->Show();
    CounterAnimation->PlayCounterIncreaseAnimation(_adMultiplier * _coinReward.Value, 0.5f);
    StoreCoins((_adMultiplier - 1) * _coinReward.Value);
}

void LossEarningsWindow::StoreCoins(int32_t count) const {
    RewardItemInfo coins = _coinReward;
    coins.Value = count;
    GameState::Instance().RewardsController->AddPendingRewards({coins}, "loss_coin_earnings",
                                                               RewardsTrack::General);
}

}  // namespace Rerorod
