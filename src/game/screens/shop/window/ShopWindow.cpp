/*
 * Opens the shop on its main page and carries a payment from its start to its result. Init readies
 * the pages in SubWindows, and DeInitWindow takes them down again. Between OnEnable and OnDisable
 * the window hears two purchase events: the first puts the loading overlay up, the second takes it
 * down and leads to FinishPurchase. The count of lacking coins that Init stores is read there, and
 * DeInitWindow sets it back to 0.
 */
#include "game/screens/shop/window/ShopWindow.h"

#include "engine/objects/SceneObject.h"
#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/views/LoadingAnim.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "game/events/ServiceEvents.h"
#include "game/events/WindowEvents.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "game/screens/shop/PurchaseManager.h"
#include "game/screens/shop/PurchaseOverlay.h"
#include "game/screens/shop/window/ShopMainWindow.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ShopWindow, "Rerorod.Common.UI.Shop.ShopWindow") {
    type.base<BaseManagedWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("SubWindows", &ShopWindow::SubWindows);
    type.member("LoadingAnim", &ShopWindow::LoadingAnim);
    type.member("CurrencyUI", &ShopWindow::CurrencyUI);
    type.member("PlaySound", &ShopWindow::PlaySound);
    type.member("WindowOpenSound", &ShopWindow::WindowOpenSound);
    type.member("SuccessfullyBuy", &ShopWindow::SuccessfullyBuy);
}

void ShopWindow::Init(int32_t requiredCount, const std::string& source) {
    _requiredCoinsCount = requiredCount;
    // Each page is hidden before ShowMainWindow brings one up, so none that was left open stays
    // beside it.
    for (const auto& page : SubWindows) {
        page->Hide();
        page->Init();
    }
    BaseManagedWindow::Init();
    // Now that the window is there, the list can be laid out.
    ShowMainWindow();

    if (CurrencyUI) {
        CurrencyUI->ManualInit();
        // ManualInit is undone by Deinit once the window starts to hide. The lambda holds its own
        // Ref to the counter, so it does not go through the window.
        Controller()->StartHide().Then([counter = CurrencyUI] { counter->Deinit(); });
    }
    if (PlaySound) SoundHelper::PlaySound(WindowOpenSound);
    // Fired with false as well: 30 lacking coins send true and 0 sends false, so listeners hear of
    // both kinds of opening.
    QL::EventManager::Fire(OnNeededSoft{requiredCount > 0});
    if (source == ShowShopFromAdSource) GameState::Instance().AdvertisementController->TryLogAdShopOpening();
}

void ShopWindow::ShowMainWindow() {
    if (const auto page = GetSubWindow<ShopMainWindow>())
        page->Show();
    else
        QL::Log::TraceError(RerorodLogTag::Window, "ShopWindow.ShowMainWindow: SubWindow is not found");
}

bool ShopWindow::IsActiveNoAdsView() {
    const AdvertisementController& ads = *GameState::Instance().AdvertisementController;
    return ads.IsAvailableAnyInterstitial() && ads.InterstitialWasWatched();
}

void ShopWindow::DeInitWindow() {
    for (const auto& page : SubWindows) {
        page->Hide();
        page->DeInit();
    }
    _requiredCoinsCount = 0;
}

void ShopWindow::OnEnable() {
    QL::EventManager::Subscribe<PurchaseStarted>(this, {this, &ShopWindow::OnPurchaseStarted});
    QL::EventManager::Subscribe<PurchaseStateUpdated>(this, {this, &ShopWindow::OnPurchaseStateUpdated});
}

void ShopWindow::OnDisable() {
    LoadingAnim->Close();  // the answer that it waits for would not be heard
    QL::EventManager::Unsubscribe<PurchaseStarted>({this, &ShopWindow::OnPurchaseStarted});
    QL::EventManager::Unsubscribe<PurchaseStateUpdated>({this, &ShopWindow::OnPurchaseStateUpdated});
}

void ShopWindow::OnPurchaseStarted(const PurchaseStarted&) {
    OpenOverlay(*Controller(), *LoadingAnim);
}

void ShopWindow::OnPurchaseStateUpdated(const PurchaseStateUpdated& event) {
    if (!AnswersPayments(*Controller(), *LoadingAnim)) return;
    // The event is captured by value, because the reference is only good during this call and the
    // closing overlay may run the lambda later.
    CloseOverlayThen(*LoadingAnim, event, [this, event] { FinishPurchase(event); });
}

void ShopWindow::FinishPurchase(const PurchaseStateUpdated& event) {
    if (_requiredCoinsCount > 0) Hide();
    // The sound is for success only, while the result window below is asked for after a failure
    // too, with its reason.
    if (event.IsSuccess && PlaySound) SoundHelper::PlaySound(SuccessfullyBuy);
    if (const auto purchases = GameState::TryGetManager<PurchaseManager>())
        purchases->ShowPurchaseResultWindow(event.IsSuccess, event.FailReason, {});
}

}  // namespace Rerorod
