#include "game/screens/shop/offers/OneTimeOfferConfirmWindow.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(OneTimeOfferConfirmWindow, "Rerorod.Windows.Common.OneTimeOfferConfirmWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("CancelButton", &OneTimeOfferConfirmWindow::CancelButton);
    type.member("ReturnToSaleButton", &OneTimeOfferConfirmWindow::ReturnToSaleButton);
}

void OneTimeOfferConfirmWindow::Init(const std::string&, std::function<void(bool)> hideCallback) {
    _hideCallback = std::move(hideCallback);
    CancelButton->RemoveAllAndAddListener({this, "Leave", [this] { Answer(true); }});
    ReturnToSaleButton->RemoveAllAndAddListener({this, "Stay", [this] { Answer(false); }});
}

void OneTimeOfferConfirmWindow::DeInit() {
    CancelButton->RemoveAllListeners();
    ReturnToSaleButton->RemoveAllListeners();
}

void OneTimeOfferConfirmWindow::Answer(bool closeSale) {
    Hide();
    if (_hideCallback) _hideCallback(closeSale);
    if (closeSale) GameState::Instance().PurchasesController->TryForceUpdateSale();
}

}  // namespace Rerorod
