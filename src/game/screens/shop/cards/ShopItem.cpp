/*
 * Sets up a card for one purchase and starts its buying. Init stores the purchase, finds its
 * reward pack, prepares the buy button and the badges, and then lets the derived class fill in the
 * rest through ShowContents. SetupBadges and TryBuy read the stored purchase, so Init must come
 * before them.
 */
#include "game/screens/shop/cards/ShopItem.h"

#include "engine/objects/SceneObject.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/screens/shop/PurchaseManager.h"
#include "game/screens/shop/buttons/BuyButtonWrapper.h"
#include "game/screens/shop/cards/PurchaseView.h"
#include "game/screens/shop/cards/ShopItemBadge.h"
#include "game/screens/shop/contents/SaleWindowBadgeView.h"
#include "game/screens/shop/window/ShopAppearAnim.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseShopItem, "Rerorod.Common.UI.Shop.BaseShopItem") {
    type.base<Engine::Component>();
    type.member("BuyButton", &BaseShopItem::BuyButton);
    type.member("AnimHolder", &BaseShopItem::AnimHolder);
}

DESCRIBE(ShopItem, "Rerorod.Common.UI.Shop.ShopItem") {
    type.base<BaseShopItem>();
    type.member("ViewBlock", &ShopItem::ViewBlock);
    type.member("ItemBadge", &ShopItem::ItemBadge);
    type.member("SaleDiscountBadgeView", &ShopItem::SaleDiscountBadgeView);
}

bool BaseShopItem::IsActive() const {
    return Owner().IsActive();
}

void BaseShopItem::Activate() {
    Owner().SetActive(true);
}

void BaseShopItem::Deactivate() {
    Owner().SetActive(false);
}

void ShopItem::Init(std::shared_ptr<const PurchaseInfo> info, const PurchaseViewInfo& view) {
    // This comes first because the steps below and the derived classes read the stored purchase.
    // It must not be null, as its name is read without a test.
    _info = std::move(info);
    const RewardPackInfo* pack = GameState::Instance().PurchasesController->GetRewardPackForPurchase(_info);
    BuyButton->Init(_info->Name);
    SetupBadges();
    if (ViewBlock) ViewBlock->Init(pack, view);
    // PurchaseView accepts a null pack, but ShowContents takes a reference and so is skipped
    // without one.
    if (pack) ShowContents(*pack, view);
}

void ShopItem::SetupBadges() {
    // The view is looked up again from the stored purchase, so badges can be refreshed without a
    // new Init. With no view, the label is Unknown and the discount 0.
    const PurchaseViewInfo* view = GameState::Instance().PurchasesController->GetViewForPurchase(_info);
    if (ItemBadge) ItemBadge->SetupBadge(view ? view->Badge : LabelType::Unknown);
    if (SaleDiscountBadgeView) SaleDiscountBadgeView->Init(view ? view->Discount : 0);
}

void ShopItem::TryBuy() {
    // Without a PurchaseManager the call does nothing.
    if (const auto purchases = GameState::TryGetManager<PurchaseManager>())
        purchases->TryPurchaseItem(_info->Name);
}

}  // namespace Rerorod
