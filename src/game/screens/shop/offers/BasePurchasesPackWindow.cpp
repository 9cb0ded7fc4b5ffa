#include "game/screens/shop/offers/BasePurchasesPackWindow.h"

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/common_ui/views/LoadingAnim.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/events/ServiceEvents.h"
#include "game/events/WindowEvents.h"
#include "game/screens/shop/PurchaseManager.h"
#include "game/screens/shop/PurchaseOverlay.h"
#include "game/screens/shop/buttons/BuyButtonWrapper.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BasePurchasesPackWindow, "Rerorod.Windows.Common.BasePurchasesPackWindow") {
    type.base<BaseWindow>();
    type.member("LoadingAnim", &BasePurchasesPackWindow::LoadingAnim);
    type.member("BuyButtonWrapper", &BasePurchasesPackWindow::BuyButtonWrapper);
}

void BasePurchasesPackWindow::BaseInit(const std::string& productName, bool closeOnPurchase,
                                       CustomAction customAction) {
    _productName = productName;
    _closeOnPurchaseComplete = closeOnPurchase;
    _customAction = std::move(customAction);
    _isStale = false;
    LoadingAnim->Close();
    BuyButtonWrapper->Init(productName);
    QL::EventManager::Subscribe<PurchaseStarted>(this, {this, &BasePurchasesPackWindow::OnPurchaseStarted});
    QL::EventManager::Subscribe<PurchaseStateUpdated>(
        this, {this, &BasePurchasesPackWindow::OnPurchaseStateUpdated});
    QL::EventManager::Subscribe<UpdateShopView>(this, {this, &BasePurchasesPackWindow::OnUpdateShopView});
}

void BasePurchasesPackWindow::DeInit() {
    QL::EventManager::Unsubscribe<PurchaseStarted>({this, &BasePurchasesPackWindow::OnPurchaseStarted});
    QL::EventManager::Unsubscribe<PurchaseStateUpdated>(
        {this, &BasePurchasesPackWindow::OnPurchaseStateUpdated});
    QL::EventManager::Unsubscribe<UpdateShopView>({this, &BasePurchasesPackWindow::OnUpdateShopView});
}

/// The answer to a payment for the product itself closes the window. After one for coins it stays.
void BasePurchasesPackWindow::OnFrame() {
    if (!_isStale || !Controller()->IsInteractable() || LoadingAnim->Owner().IsActive()) return;
    _isStale = false;
    const auto product = GameState::Instance().PurchasesController->GetPurchaseInfo(_productName);
    if (!product || !TryShowProduct(product)) return Controller()->Hide();
    BuyButtonWrapper->Init(_productName);
}

void BasePurchasesPackWindow::OnPurchaseStarted(const PurchaseStarted&) {
    OpenOverlay(*Controller(), *LoadingAnim);
}

void BasePurchasesPackWindow::OnPurchaseStateUpdated(const PurchaseStateUpdated& event) {
    if (!AnswersPayments(*Controller(), *LoadingAnim)) return;
    CloseOverlayThen(*LoadingAnim, event, [this, event] { OnPurchaseCompleted(event); });
}

/// A payment can end under the shop, a question about the offer or an older failure: those go with it.
void BasePurchasesPackWindow::HideWindowsAbove() const {
    const WindowManager& windows = WindowManager::Get();
    while (Controller()->IsInteractable() && windows.CurrentWindow() != Controller()) {
        const auto top = windows.CurrentWindow();
        if (!WindowManager::IsClosableByBackButton(top) || !top->IsInteractable()) return;
        top->Hide();
    }
}

void BasePurchasesPackWindow::OnPurchaseCompleted(const PurchaseStateUpdated& event) {
    const bool isOwnProduct = event.Product && event.Product->Name == _productName;
    if (!_closeOnPurchaseComplete && !isOwnProduct) return;
    HideWindowsAbove();
    if (_customAction) {
        _customAction(event);
        Controller()->Hide();
        return;
    }
    Controller()->Hide();
    if (const auto purchases = GameState::TryGetManager<PurchaseManager>())
        purchases->ShowPurchaseResultWindow(event.IsSuccess, event.FailReason, {});
}

}  // namespace Rerorod
