/*
 * Fills a sale's card: the bundle's contents first, then the timer, the optional part without ads,
 * the background and the one way to get the sale. ShowContents runs from ShopItem::Init after the
 * purchase is stored, which is why it can rely on Info. DeInit is the counterpart for the timer
 * and the part without ads.
 */
#include "game/screens/shop/cards/SaleView.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SalesCdnResourcesNames.h"
#include "game/core/state/GameState.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "game/screens/shop/buttons/BuyButtonWrapper.h"
#include "game/screens/shop/cards/BundleButtonViews.h"
#include "game/screens/shop/contents/SaleTimer.h"
#include "game/screens/shop/icons/NoAdsView.h"
#include "ql/packs/ResourcePack.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SaleView, "Rerorod.Common.UI.Shop.SaleView") {
    type.base<BundleView>();
    type.member("Timer", &SaleView::Timer);
    type.member("SaleBackground", &SaleView::SaleBackground);
    type.member("AdButton", &SaleView::AdButton);
    type.member("FreeButton", &SaleView::FreeButton);
    type.member("HardButton", &SaleView::HardButton);
    type.member("NoAdsRoot", &SaleView::NoAdsRoot);
}

void SaleView::ShowContents(const RewardPackInfo& pack, const PurchaseViewInfo& view) {
    BundleView::ShowContents(pack, view);
    Timer->Init(Info()->Name);
    if (NoAdsRoot) NoAdsRoot->Init();
    const auto pictures = GameState::Instance().PurchasesController->GetSaleResources(Info()->Name);
    // Null is assigned when the sale has no resources, so a reused card does not keep the picture
    // of an earlier sale.
    SaleBackground->Sprite =
        pictures ? pictures->Resources.Get(SalesCdnResourcesNames::SaleBackground) : nullptr;
    SetupButtons();
}

void SaleView::SetupButtons() {
    const PurchaseInfo& sale = *Info();
    // An ad offer comes before a free option, and a free option before payment. A sale with both
    // an ad offer and a free option therefore shows only the ad button.
    const bool isFree = !sale.IsAdOffer() && sale.HasFreeOption;
    const bool isPaid = !sale.IsAdOffer() && !sale.HasFreeOption;
    // Every button is switched on or off each time, because the card may have shown another kind
    // of sale before.
    AdButton->Owner().SetActive(sale.IsAdOffer());
    FreeButton->Owner().SetActive(isFree);
    HardButton->Owner().SetActive(isPaid && sale.IsHardOffer());
    BuyButton->Owner().SetActive(isPaid && sale.IsIapOffer());
    // Only buttons on show are set up here. BuyButton is missing from these lines because
    // ShopItem::Init has already given it the purchase's name.
    if (sale.IsAdOffer()) AdButton->Init(Info());
    if (isFree) FreeButton->Init(sale);
    if (isPaid && sale.IsHardOffer()) HardButton->Init(sale);
}

void SaleView::DeInit() {
    Timer->Deinit();
    if (NoAdsRoot) NoAdsRoot->Deinit();
}

}  // namespace Rerorod
