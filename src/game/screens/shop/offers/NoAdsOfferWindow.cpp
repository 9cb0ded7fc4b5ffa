#include "game/screens/shop/offers/NoAdsOfferWindow.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "game/core/windows/SystemDialogs.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/shop/contents/NoAdsPackContents.h"
#include "game/screens/shop/contents/SaleTimer.h"
#include "ql/core/Collections.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(NoAdsOfferWindow, "Rerorod.Windows.Common.NoAdsOfferWindow") {
    type.base<BasePurchasesPackWindow>();
    type.note(ContentInfo{});
    type.member("CurrencyCountText", &NoAdsOfferWindow::CurrencyCountText);
    type.member("Reward", &NoAdsOfferWindow::Reward);
    type.member("NoAdsReward", &NoAdsOfferWindow::NoAdsReward);
    type.member("PlusIcon", &NoAdsOfferWindow::PlusIcon);
    type.member("SaleTimer", &NoAdsOfferWindow::SaleTimer);
}

void NoAdsOfferWindow::Init() {
    const PurchasesController& purchases = *GameState::Instance().PurchasesController;
    const auto offer = QL::GetAtOrDefault(purchases.GetPurchaseInfosByType(PurchaseType::NoAdsPack), 0);
    if (!purchases.GetRewardPackForPurchase(offer)) {
        // The caller is about to show the window, whatever is in it.
        Controller()->Shown().Then([this, offer] {
            Hide();
            if (offer)
                CommonWindowsHelper::ShowErrorWindow(
                    ErrorWindowType::GameError, "reward for purchase " + offer->ShortProductId + " is null");
        });
        return;
    }
    BaseInit(offer->Name);
    TryShowProduct(offer);
}

bool NoAdsOfferWindow::TryShowProduct(const std::shared_ptr<const PurchaseInfo>& product) {
    const RewardPackInfo* pack = GameState::Instance().PurchasesController->GetRewardPackForPurchase(product);
    if (!pack) return false;
    ShowNoAdsPackContents(*pack, *NoAdsReward, *PlusIcon, *Reward);
    CurrencyCountText->Value = std::to_string(pack->SoftCurrencyCount());
    SaleTimer->Init(product->Name);
    return true;
}

}  // namespace Rerorod
