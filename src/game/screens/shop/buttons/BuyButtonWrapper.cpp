/*
 * Puts the store's price on a button and starts the payment when it is clicked. Init ties the
 * button to one purchase by name, and both ShowPrice and Purchase look it up by that name through
 * PurchaseManager. The payment's result is not handled here; the button keeps only what
 * TryPurchaseItem returned.
 */
#include "game/screens/shop/buttons/BuyButtonWrapper.h"

#include "engine/ui/Text.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/shop/PurchaseManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BuyButtonWrapper, "Rerorod.Common.UI.BuyButtonWrapper") {
    type.base<Engine::Component>();
    type.member("ButtonWrapper", &BuyButtonWrapper::ButtonWrapper);
    type.member("PriceText", &BuyButtonWrapper::PriceText);
}

void BuyButtonWrapper::Init(const std::string& purchaseName) {
    _purchaseName = purchaseName;
    // A button that is given a new purchase must not keep the answer of the one before.
    _isPurchaseSucceeded = false;
    ButtonWrapper->RemoveAllAndAddListener({this, &BuyButtonWrapper::Purchase});
    ShowPrice();
    // The price drawn above may come too early, so it is drawn again when the controller reports
    // that it is ready.
    if (const GameState* state = GameState::Find())
        state->PurchasesController->OnIapControllerReady.Subscribe(this,
                                                                   {this, &BuyButtonWrapper::ShowPrice});
}

void BuyButtonWrapper::ShowPrice() {
    const auto purchases = GameState::TryGetManager<PurchaseManager>();
    PriceText->Value = purchases ? purchases->GetPriceString(_purchaseName) : "no price";
}

void BuyButtonWrapper::Purchase() {
    if (!InternetWatcher::IsInternetAvailable())
        CommonWindowsHelper::ShowNoInternetConnectionErrorWindow();
    else if (const auto purchases = GameState::TryGetManager<PurchaseManager>())
        _isPurchaseSucceeded = purchases->TryPurchaseItem(_purchaseName);
}

}  // namespace Rerorod
