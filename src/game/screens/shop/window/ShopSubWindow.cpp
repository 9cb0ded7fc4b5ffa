/*
 * Fills a scrolling list with cards and keeps used cards for the next fill. Show puts the old
 * cards away, lets the derived class add its offers through AppendShopItem, and then lays out,
 * scrolls and animates the result. A card's active state doubles as its mark in the cache: an
 * inactive one is free to be handed out again.
 */
#include "game/screens/shop/window/ShopSubWindow.h"

#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/screens/shop/cards/BundleView.h"
#include "game/screens/shop/cards/NoAdsPackView.h"
#include "game/screens/shop/cards/SaleView.h"
#include "game/screens/shop/cards/ShopCurrencyPackView.h"
#include "game/screens/shop/cards/ShopItem.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ShopSubWindow, "Rerorod.Common.UI.Shop.ShopSubWindow") {
    type.base<Engine::Component>();
    type.member("BundleTemplate", &ShopSubWindow::BundleTemplate);
    type.member("SaleTemplate", &ShopSubWindow::SaleTemplate);
    type.member("NoAdsOfferTemplate", &ShopSubWindow::NoAdsOfferTemplate);
    type.member("SoftCurrencyPackTemplate", &ShopSubWindow::SoftCurrencyPackTemplate);
    type.member("ScrollRect", &ShopSubWindow::ScrollRect);
    type.member("PacksContainer", &ShopSubWindow::PacksContainer);
}

void ShopSubWindow::Init() {
    DestroyAllItems();
}

void ShopSubWindow::DeInit() {
    _appearAnim.DeInit();
    DestroyAllItems();
}

void ShopSubWindow::Show() {
    // Ends the running animation and forgets its cards before they are put away and reused.
    _appearAnim.DeInit();
    DeactivateAllItems();
    // Comes before Play, which skips cards that are not active in the hierarchy.
    Owner().SetActive(true);
    SetupItems();
    // Laid out at once, so that the scroll position is set against the new list and not the height
    // of the last one.
    Engine::Layout::RebuildNow(PacksContainer);
    ScrollRect->StopMoving();
    ScrollRect->SetVerticalPosition(1);
    _appearAnim.Play();
}

void ShopSubWindow::Hide() {
    Owner().SetActive(false);
}

bool ShopSubWindow::IsActive() const {
    return Owner().IsActive();
}

void ShopSubWindow::AppendShopItem(const std::shared_ptr<const PurchaseInfo>& info, const ShopItem& sample) {
    const PurchaseViewInfo* view = GameState::Instance().PurchasesController->GetViewForPurchase(info);
    if (!view) return;
    ShopItem& item = GetOrCreateItem(sample);
    item.Owner().Name = info->Name;
    // A reused card still has its old place among its siblings. Moving each to the end makes the
    // order of calls the order on screen.
    item.Owner().SetAsLastSibling();
    // Also marks the card as taken; without it the next call with the same sample could get this
    // card again.
    item.Activate();
    item.Init(info, *view);
    _appearAnim.AppendAnimHolder(item.AnimHolder);
}

ShopItem& ShopSubWindow::GetOrCreateItem(const ShopItem& sample) {
    for (const CachedItem& cached : _cacheItems) {
        // Samples are told apart by address, so a card is reused just for the template it was
        // copied from.
        if (cached.Sample == &sample && !cached.Item->IsActive()) return *cached.Item;
    }
    _cacheItems.push_back({&sample, sample.Owner().Copy(PacksContainer)->GetComponent<ShopItem>()});
    return *_cacheItems.back().Item;
}

void ShopSubWindow::DeactivateAllItems() {
    for (const CachedItem& cached : _cacheItems) {
        // Keeps DeInit from running again on a card that was put away earlier.
        if (!cached.Item->IsActive()) continue;
        cached.Item->DeInit();
        cached.Item->Deactivate();
    }
}

void ShopSubWindow::DestroyAllItems() {
    DeactivateAllItems();
    // The cache is emptied before the first card is destroyed, so it holds no card that is already
    // gone.
    for (const CachedItem& cached : std::exchange(_cacheItems, {})) cached.Item->Owner().Destroy();
}

}  // namespace Rerorod
