#include "game/screens/level/loss/ReplayWindow.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/EconomyRecords.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/HideWhenOnTop.h"
#include "game/core/windows/WindowManager.h"
#include "game/events/LevelEvents.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "game/screens/shop/buttons/PriceButtonView.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ReplayWindow, "Rerorod.Windows.Kitchen.ReplayWindow") {
    type.base<PaidChanceWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Kitchen, .IsCached = true});
    type.member("AdReviveButton", &ReplayWindow::AdReviveButton);
    type.member("CurrencyReviveButton", &ReplayWindow::CurrencyReviveButton);
    type.member("PriceView", &ReplayWindow::PriceView);
}

void ReplayWindow::Init() {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    AdReviveButton->Owner().SetActive(ads && ads->CanShowAd(ReviveAd));
    AdReviveButton->RemoveAllAndAddListener({this, &ReplayWindow::OnTapAdReviveButton});
    CurrencyReviveButton->RemoveAllAndAddListener({this, &ReplayWindow::OnTapCurrencyReviveButton});
    PriceView->Init(CurrencyType::Soft, RevivePrice());
    _isRevived = false;
    Open([this] { OnHide(); });
}

int32_t ReplayWindow::RevivePrice() {
    return GameState::Instance().DefsController->CommonInfo()->RevivePrice;
}

bool ReplayWindow::CanRevive() const {
    return !_isRevived && IsLevelBeingPlayed();
}

void ReplayWindow::OnTapCurrencyReviveButton() {
    if (!CanRevive() || !CurrencyManager::SpendCoinsOrShowShop(RevivePrice(), "revive", "revive")) return;
    GameAnalytics::Facade().LogEvent(RevivePurchased(1, RevivePrice(), "revive"));
    Revive();
}

void ReplayWindow::OnTapAdReviveButton() {
    if (!CanRevive()) return;
    ShowAdOrExplain(ReviveAd, [window = Engine::Ref(this)](bool isWatched) {
        if (isWatched && window && window->CanRevive()) window->Revive();
    });
}

void ReplayWindow::Revive() {
    _isRevived = true;
    HideWhenOnTop(Controller());
    QL::EventManager::Fire(TarvelgameOnRevive{});
    if (const auto session = GameState::TryGetManager<LevelProcessManager>()) session->Revive();
}

void ReplayWindow::OnHide() {
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    if (session && !_isRevived) session->CompleteLevel(LevelFinishReason::LevelLost);
}

}  // namespace Rerorod
