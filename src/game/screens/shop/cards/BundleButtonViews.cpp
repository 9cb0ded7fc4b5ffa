/*
 * Connects the ad, free and soft currency buttons of a sale to the purchases controller. Each Init
 * hands over a callback, which later calls the matching TryProcess method with the sale's name. On
 * success the free and currency callbacks open the reward window and fire UpdateShopView, while
 * the ad callback fires PurchaseStateUpdated and leaves the rest to its listeners.
 */
#include "game/screens/shop/cards/BundleButtonViews.h"

#include "engine/objects/SceneObject.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "game/events/WindowEvents.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BundleAdButtonView, "Rerorod.Common.UI.Shop.BundleAdButtonView") {
    type.base<BaseSaleAdButton>();
    type.member("SingleAdState", &BundleAdButtonView::SingleAdState);
    type.member("MultipleAdState", &BundleAdButtonView::MultipleAdState);
}

DESCRIBE(BundleFreeButtonView, "Rerorod.Common.UI.Shop.BundleFreeButtonView") {
    type.base<Engine::Component>();
    type.member("Button", &BundleFreeButtonView::Button);
}

DESCRIBE(BundleHardButtonView, "Rerorod.Common.UI.Shop.BundleHardButtonView") {
    type.base<SaleHardButton>();
}

static void ShowWhatWasTaken() {
    CommonWindowsHelper::TryShowCommonRewardWindow(nullptr, RewardsTrack::AllPurchases);
    QL::EventManager::Fire(UpdateShopView{});
}

void BundleAdButtonView::Init(const std::shared_ptr<const PurchaseInfo>& sale) {
    // The callback holds its own shared pointer, so the sale outlives a refill of the card and can
    // still be sent with the event.
    BaseSaleAdButton::Init(sale, [sale] {
        // The shop answers this as it does a payment, with the rewards and a fresh list.
        if (GameState::Instance().PurchasesController->TryProcessAdSalePurchase(sale->Name))
            QL::EventManager::Fire(PurchaseStateUpdated{sale, true, PurchaseFailReason::Unknown});
    });
}

void BundleAdButtonView::ShowState(const PurchaseInfo&, int32_t remaining) {
    // Exactly one of the two is active: with 1 ad remaining it is SingleAdState, with 3, or with
    // 0, it is MultipleAdState.
    SingleAdState->Owner().SetActive(remaining == 1);
    MultipleAdState->Owner().SetActive(remaining != 1);
    SingleAdState->SetText(OneAdRemainingLocaleId);
    MultipleAdState->SetText(MoreThenOneAdRemainingLocaleId);
}

void BundleFreeButtonView::Init(const PurchaseInfo& sale) {
    // Only the name is copied, because the sale comes as a reference that the callback may
    // outlive.
    const auto take = [name = sale.Name] {
        if (GameState::Instance().PurchasesController->TryProcessFreeSalePurchase(name)) ShowWhatWasTaken();
    };
    // Earlier listeners are replaced, since a card is set up again whenever the list is filled and
    // one press must not take two sales.
    Button->RemoveAllAndAddListener({this, "Take", take});
}

void BundleHardButtonView::Init(const PurchaseInfo& sale) {
    SaleHardButton::Init(sale, [name = sale.Name](int32_t price) {
        const auto currency = GameState::TryGetManager<CurrencyManager>();
        // A balance below the price leads to the currency store and no purchase is tried. If there
        // is no CurrencyManager the balance check is skipped and the controller alone decides.
        if (currency && !currency->IsEnough(CurrencyType::Soft, price)) {
            currency->ShowCurrencyStoreWindow(CurrencyType::Soft, price, "ShopWindow");
        } else if (GameState::Instance().PurchasesController->TryProcessHardSalePurchase(name,
                                                                                         "ShopWindow")) {
            ShowWhatWasTaken();
        } else {
            // Reached when the controller refuses the purchase. The refusal is only logged here:
            // no reward window opens and the shop is not told to refresh.
            QL::Log::TraceError(RerorodLogTag::SalesManagement,
                                "Something went wrong. Can't process hard sale purchase with enough "
                                "currency.");
        }
    });
}

}  // namespace Rerorod
