#include "game/screens/shop/offers/SaleWindow.h"

#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/OfferRecords.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SalesCdnResourcesNames.h"
#include "game/core/shop/SalesSubController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/BaseWindow.h"
#include "game/core/windows/ContentInfo.h"
#include "game/events/ServiceEvents.h"
#include "game/events/WindowEvents.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "game/screens/shop/PurchaseManager.h"
#include "game/screens/shop/buttons/BuyButtonWrapper.h"
#include "game/screens/shop/buttons/SaleAdButton.h"
#include "game/screens/shop/buttons/SaleHardButton.h"
#include "game/screens/shop/contents/SaleTimer.h"
#include "game/screens/shop/contents/SaleWindowBadgeView.h"
#include "game/screens/shop/offers/OfferTemplateBase.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "ql/packs/ResourcePack.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(SaleWindow, "Rerorod.Windows.Common.SaleWindow") {
    type.base<BasePurchasesPackWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("SaleTitleText", &SaleWindow::SaleTitleText);
    type.member("Background", &SaleWindow::Background);
    type.member("Timer", &SaleWindow::Timer);
    type.member("OneTimeOfferObject", &SaleWindow::OneTimeOfferObject);
    type.member("BigTemplate", &SaleWindow::BigTemplate);
    type.member("SaleBadgeView", &SaleWindow::SaleBadgeView);
    type.member("CoinsCounter", &SaleWindow::CoinsCounter);
    type.member("SaleAdButton", &SaleWindow::SaleAdButton);
    type.member("SaleHardButton", &SaleWindow::SaleHardButton);
    type.member("SaleFreeButton", &SaleWindow::SaleFreeButton);
    type.member("SaleRemainingPurchasesCounterText", &SaleWindow::SaleRemainingPurchasesCounterText);
}

static PurchasesController& Purchases() {
    return *GameState::Instance().PurchasesController;
}

bool SaleWindow::CanShow(const std::shared_ptr<const PurchaseInfo>& purchase) {
    std::string why;
    if (!purchase)
        why = "because sale info is null";
    else if (!Purchases().GetSaleResources(purchase->Name))
        why = purchase->Name + " because resources are not available";
    else if (!Purchases().GetRewardPackForPurchase(purchase))
        why = purchase->Name + ". Reward name " + purchase->RewardName + ". Reward is null";
    if (!why.empty()) QL::Log::TraceError(RerorodLogTag::Window, "Can't show sale window for sale " + why);
    return why.empty();
}

void SaleWindow::Setup(CommonWindowsHelper& commonWindows, std::shared_ptr<const PurchaseInfo> purchase,
                       const std::string& reason, HideCallback hideCallback) {
    _windowsHelper = &commonWindows;
    _purchaseInfo = std::move(purchase);
    _result = {SaleWindowCloseReason::ClosedByCloseButton};
    Controller()->Hidden().Then([this, hideCallback] { OnHidden(hideCallback); });
    Controller()->CanBeSuspended = false;
    Controller()->BackgroundHide = !_purchaseInfo->IsOneTimeOffer;

    // One that costs coins stays while the player buys them.
    BaseInit(_purchaseInfo->Name, !_purchaseInfo->IsHardOffer(), [this](const PurchaseStateUpdated& result) {
        _result = {result.IsSuccess ? SaleWindowCloseReason::BoughtIapSale : SaleWindowCloseReason::Failed,
                   result.FailReason};
    });
    SetupView();
    SetupButtons();
    RegisterOpening(reason);
}

bool SaleWindow::TryShowProduct(const std::shared_ptr<const PurchaseInfo>& product) {
    if (!CanShow(product)) return false;
    _purchaseInfo = product;
    SetupView();
    SetupButtons();
    return true;
}

void SaleWindow::RegisterOpening(const std::string& reason) {
    const PurchaseInfo& sale = *_purchaseInfo;
    Purchases().SalesSubController->RegisterSaleEndTime(sale.Name);
    PurchaseManager::RegisterDoublePurchaseStart();
    // Before the offer counts as shown, so that no end of the game can come between the two.
    if (sale.HasFreeOption) Purchases().SavePendingFreePurchase(sale.Name);
    if (sale.IsOneTimeOffer) {
        Purchases().SalesSubController->RegisterSaleEndLevel(sale.Name);
        Purchases().AddOneTimeOfferToShownState(sale);
        GameAnalytics::Facade().LogEvent(OfferStartedEvent(sale.Name, sale.GroupId));
    }
    GameAnalytics::Facade().LogEvent(OfferOpenedEvent(sale.Name, sale.GroupId, reason));
}

void SaleWindow::SetupView() {
    const PurchaseInfo& sale = *_purchaseInfo;
    const PurchaseViewInfo* view = Purchases().GetViewForPurchase(_purchaseInfo);
    SaleTitleText->SetText(Runtime::Format(SaleTitleFormat, view ? view->Title : ""));
    Background->Sprite =
        Purchases().GetSaleResources(sale.Name)->Resources.Get(SalesCdnResourcesNames::Background);
    BigTemplate->Owner().SetActive(true);
    BigTemplate->Init(sale, *Purchases().GetRewardPackForPurchase(_purchaseInfo));
    Timer->Init(sale.Name);
    SaleBadgeView->Init(view ? view->Discount : 0);
    OneTimeOfferObject->SetActive(sale.IsOneTimeOffer && !sale.HasFreeOption);
    if (SaleRemainingPurchasesCounterText) SetupCounter(view);
}

void SaleWindow::SetupCounter(const PurchaseViewInfo* view) {
    const PurchaseInfo& sale = *_purchaseInfo;
    const int32_t total = sale.IsLooped() ? 1 : sale.BuyCount;
    const int32_t remaining = sale.IsLooped() ? 1 : Purchases().GetRemainingSalePurchasesCounter(sale);
    SaleRemainingPurchasesCounterText->Owner().SetActive(view && view->ShowBuyCounter &&
                                                         !sale.IsOneTimeOffer);
    SaleRemainingPurchasesCounterText->SetTextFormat(SaleRemainingPurchases, remaining, total);
}

void SaleWindow::SetupButtons() {
    const auto offer = [](const auto& button, bool isOffered) {
        if (button) button->Owner().SetActive(isOffered);
        return button && isOffered;
    };
    const PurchaseInfo& sale = *_purchaseInfo;
    offer(BuyButtonWrapper, sale.IsIapOffer());
    if (offer(SaleHardButton, sale.IsHardOffer()))
        SaleHardButton->Init(sale, [this](int32_t price) { OnHardButtonClicked(price); });
    if (offer(CoinsCounter, sale.IsHardOffer())) CoinsCounter->ManualInit();
    if (offer(SaleFreeButton, sale.HasFreeOption))
        SaleFreeButton->RemoveAllAndAddListener({this, &SaleWindow::OnFreeButtonClicked}, true);
    if (offer(SaleAdButton, sale.IsAdOffer()))
        SaleAdButton->Init(_purchaseInfo, [this] { OnAdSuccessfulCompleted(); });
}

void SaleWindow::OnHardButtonClicked(int32_t price) {
    const auto currency = GameState::TryGetManager<CurrencyManager>();
    if (!currency)
        QL::Log::TraceError(RerorodLogTag::SalesManagement,
                            "Something went wrong. Currency manager not found");
    else if (!currency->IsEnough(CurrencyType::Soft, price))
        currency->ShowCurrencyStoreWindow(CurrencyType::Soft, price, SaleWindowName);
    else if (Purchases().TryProcessHardSalePurchase(_purchaseInfo->Name, SaleWindowName))
        CloseWith(SaleWindowCloseReason::BoughtHardSale);
}

void SaleWindow::OnFreeButtonClicked() {
    ProcessFreeRewardPurchase();
    Controller()->Hide();
}

void SaleWindow::ProcessFreeRewardPurchase() {
    Purchases().TryProcessFreeSalePurchase(_purchaseInfo->Name);
    _result = {SaleWindowCloseReason::BoughtFreeSale};
}

void SaleWindow::OnAdSuccessfulCompleted() {
    if (Purchases().TryProcessAdSalePurchase(_purchaseInfo->Name))
        CloseWith(SaleWindowCloseReason::BoughtAdSale);
}

void SaleWindow::CloseWith(SaleWindowCloseReason reason) {
    _result = {reason};
    Controller()->Hide();
}

void SaleWindow::Hide() {
    if (!_purchaseInfo || !_purchaseInfo->IsOneTimeOffer || !_purchaseInfo->IsOneTimeOfferWithAlert)
        return BaseWindow::Hide();
    _windowsHelper->ShowOneTimeOfferConfirmWindow(_purchaseInfo->Name, [this](bool closeSale) {
        if (closeSale) BaseWindow::Hide();
    });
}

void SaleWindow::OnHidden(const HideCallback& hideCallback) {
    CoinsCounter->Deinit();
    if (_purchaseInfo->HasFreeOption && NoSaleOptionWasPicked()) ProcessFreeRewardPurchase();
    const SaleWindowFinishResult result = std::exchange(_result, {});
    if (hideCallback) hideCallback(result);
}

}  // namespace Rerorod
