/*
 * Decides which offers the shop's list holds and in what order, while the base class makes and
 * places the cards. Events and section changes both end in Show, which calls SetupItems to fill
 * the list from the start. The number of offers above the bundles is counted on the way, because
 * the short list gives them fewer places when more stands above. A refresh that comes while the
 * window is inactive is remembered and made up for in OnFrame.
 */
#include "game/screens/shop/window/ShopMainWindow.h"

#include <algorithm>
#include <limits>

#include "engine/objects/SceneObject.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "game/events/WindowEvents.h"
#include "game/screens/ads/NoAdsOfferManager.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "game/screens/shop/PurchaseManager.h"
#include "game/screens/shop/cards/NoAdsPackView.h"
#include "game/screens/shop/cards/SaleView.h"
#include "game/screens/shop/cards/ShopCurrencyPackView.h"
#include "game/screens/shop/icons/DoublePurchaseView.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ShopMainWindow, "Rerorod.Common.UI.Shop.ShopMainWindow") {
    type.base<ShopSubWindow>();
    type.member("DoublePurchaseView", &ShopMainWindow::DoublePurchaseView);
    type.member("SoftCurrencyUI", &ShopMainWindow::SoftCurrencyUI);
}

void ShopMainWindow::Init() {
    ShopSubWindow::Init();
    if (const auto purchases = GameState::TryGetManager<PurchaseManager>())
        purchases->RegisterDoublePurchaseStart();
    if (SoftCurrencyUI) SoftCurrencyUI->ManualInit();
    // A section chosen before the last DeInit is not carried over.
    _curSectionType = ShopFilter::SectionType::All;
    DoublePurchaseView->Init();

    QL::EventManager::Subscribe<PurchaseStateUpdated>(this, {this, &ShopMainWindow::OnPurchaseStateUpdated});
    QL::EventManager::Subscribe<UpdateShopView>(this, {this, &ShopMainWindow::OnUpdateShopView});
    GameState::Instance().PurchasesController->OnIapControllerReady.Subscribe(
        this, {this, &ShopMainWindow::Refresh});
}

void ShopMainWindow::DeInit() {
    ShopSubWindow::DeInit();
    if (SoftCurrencyUI) SoftCurrencyUI->Deinit();
    DoublePurchaseView->Deinit();

    // Takes back what Init subscribed, so that no event refreshes a page that has been shut down.
    QL::EventManager::Unsubscribe<PurchaseStateUpdated>({this, &ShopMainWindow::OnPurchaseStateUpdated});
    QL::EventManager::Unsubscribe<UpdateShopView>({this, &ShopMainWindow::OnUpdateShopView});
    GameState::Instance().PurchasesController->OnIapControllerReady.Unsubscribe(
        {this, &ShopMainWindow::Refresh});
}

void ShopMainWindow::ShowSection(ShopFilter::SectionType section) {
    _curSectionType = section;
    Show();
}

/// Nothing can be laid out while another window has taken the shop's place, or after its scene has ended.
void ShopMainWindow::Refresh() {
    _isStale = !Owner().IsActiveInHierarchy();
    if (!_isStale) Show();
}

void ShopMainWindow::OnFrame() {
    // Refresh tests again whether the window is active, so the mark stays until a fill has really
    // taken place.
    if (_isStale) Refresh();
}

void ShopMainWindow::SetupItems() {
    // Cleared here too, because ShowSection fills the list without Refresh; a pending refresh
    // would otherwise fill it a second time.
    _isStale = false;
    // Has to be zero before the offers are added, as SetupPacks subtracts it from the number of
    // bundles.
    _shownTotalElements = 0;
    SetupNoAdsOffer();
    SetupSales();
    if (const auto purchases = GameState::TryGetManager<PurchaseManager>()) SetupPacks(*purchases);
}

void ShopMainWindow::SetupNoAdsOffer() {
    const auto offers = GameState::TryGetManager<NoAdsOfferManager>();
    if (!offers || !offers->IsNoAdsOfferAvailableOnMeta()) return;
    AppendShopItem(offers->GetCurrentNoAdsInfo(), *NoAdsOfferTemplate);
    ++_shownTotalElements;
}

void ShopMainWindow::SetupSales() {
    const GameState& state = GameState::Instance();
    const bool showsAdSales = state.DefsController->FeaturesInfo()->ShowAdsOffersInShop;
    std::vector<std::shared_ptr<const PurchaseInfo>> starterPacks, others, adSales;
    for (const std::string& name : state.PurchasesController->VisibleRegularSales()) {
        const auto sale = state.PurchasesController->GetSaleInfo(name);
        if (!sale) continue;
        // The name is tested first, so a starter pack goes to the top group however it is paid
        // for. Among the rest, an ad sale with a multiplier of 2 gets no card, and neither does a
        // hard offer that is not also an ad offer.
        if (name.find("starter_pack") != std::string::npos)
            starterPacks.push_back(sale);
        else if (!sale->IsAdOffer() && !sale->IsHardOffer())
            others.push_back(sale);
        else if (sale->IsAdOffer() && sale->AdRewardMultiplier <= 1 && showsAdSales)
            adSales.push_back(sale);
    }
    // The order of the groups is their order in the list; within a group the order of
    // VisibleRegularSales is kept.
    for (const auto* sales : {&starterPacks, &others, &adSales}) {
        for (const auto& sale : *sales) InitSale(sale);
    }
}

/// A card has room for one button, and is made around its coins.
void ShopMainWindow::InitSale(const std::shared_ptr<const PurchaseInfo>& sale) {
    const PurchasesController& purchases = *GameState::Instance().PurchasesController;
    const RewardPackInfo* pack = purchases.GetRewardPackForPurchase(sale);
    if (sale->IsOneTimeOffer || !pack || pack->SoftCurrencyCount() == 0) return;
    // Each bool counts as 0 or 1. A sale for an ad that also has a free option gives 2 and gets no
    // card, and neither does one with no way to pay.
    const int waysToPay = sale->IsAdOffer() + sale->IsIapOffer() + sale->HasFreeOption + sale->IsHardOffer();
    if (waysToPay != 1 || !purchases.GetSaleResources(sale->Name)) return;
    AppendShopItem(sale, *SaleTemplate);
    ++_shownTotalElements;
}

void ShopMainWindow::SetupPacks(const PurchaseManager& purchases) {
    const bool showsAll = _curSectionType == ShopFilter::SectionType::All;
    // In the short list, bundles fill what the offers above have left of BestBundleCount: one
    // offer leaves 2 - 1 = 1 bundle, and three would give -1, which max turns into 0. Coin packs
    // keep their own count whatever stands above.
    const auto bundles = showsAll
                             ? purchases.GetAllBundles(true)
                             : purchases.GetBestBundles(std::max(0, BestBundleCount - _shownTotalElements));
    const auto coins = showsAll ? purchases.GetCurrencyPacks(0, std::numeric_limits<int32_t>::max())
                                : purchases.GetBestCurrencyPacks(BestCurrencyPacksCount);
    for (const auto& bundle : bundles) AppendShopItem(bundle, *BundleTemplate);
    for (const auto& pack : coins) AppendShopItem(pack, *SoftCurrencyPackTemplate);
}

}  // namespace Rerorod
