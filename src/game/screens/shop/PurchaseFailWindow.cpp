#include "game/screens/shop/PurchaseFailWindow.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/environment/HelpshiftController.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(PurchaseFailWindow, "Rerorod.Common.UI.PurchaseFailWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("DescText", &PurchaseFailWindow::DescText);
    type.member("OkButton", &PurchaseFailWindow::OkButton);
    type.member("SupportButton", &PurchaseFailWindow::SupportButton);
}

static const char* FailTextOf(PurchaseFailReason reason) {
    switch (reason) {
        case PurchaseFailReason::UserCancelled:
        case PurchaseFailReason::YooMoneyPurchaseCancelledByFocus:
            return "PurchaseCancelled";
        case PurchaseFailReason::PurchaseDeferred:
            return "PurchaseDeferred";
        default:
            return "PurchaseFailed";
    }
}

void PurchaseFailWindow::Setup(PurchaseFailReason failReason) {
    DescText->SetText(Runtime::Format(WindowLocIdFormat, FailTextOf(failReason)));
    OkButton->RemoveAllAndAddListener({this, &PurchaseFailWindow::Hide});
    SupportButton->RemoveAllAndAddListener(
        {this, "Support", [] { GameState::Instance().HelpshiftController->ShowFaq(); }});
}

}  // namespace Rerorod
