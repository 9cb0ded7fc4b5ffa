/*
 * Fills a bundle's card from its reward pack: title, soft currency, boosters, lives and the part
 * without ads. ShopItem::Init calls ShowContents once a pack is found, and the child views receive
 * the pack or its rewards and draw themselves. SaleView builds on this by calling it first and
 * changing the title's id through NameId.
 */
#include "game/screens/shop/cards/BundleView.h"

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/screens/lives/LifeCounter.h"
#include "game/screens/shop/contents/BoostersGrid.h"
#include "game/screens/shop/contents/NoAdsBundleView.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BundleView, "Rerorod.Common.UI.Shop.BundleView") {
    type.base<ShopItem>();
    type.member("BundleNameText", &BundleView::BundleNameText);
    type.member("CurrencyBlock", &BundleView::CurrencyBlock);
    type.member("CurrencyText", &BundleView::CurrencyText);
    type.member("LifeCounter", &BundleView::LifeCounter);
    type.member("NoAdsBundleView", &BundleView::NoAdsBundleView);
    type.member("Boosters", &BundleView::Boosters);
    type.member("AdditionalBlock", &BundleView::AdditionalBlock);
    type.member("OutlineMaterial", &BundleView::OutlineMaterial);
}

void BundleView::ShowContents(const RewardPackInfo& pack, const PurchaseViewInfo& view) {
    // NameId is virtual: for the title "Big" a bundle asks for "Windows.ShopWindow.Bundles.Big"
    // and a sale for "Windows.ShopWindow.Sales.Big".
    BundleNameText->SetText(Runtime::Format(NameId(), view.Title));
    // A pack with no coins hides the block, though the text is still set, to 0.
    CurrencyBlock->SetActive(pack.SoftCurrencyCount() > 0);
    CurrencyText->SetText("{0}", pack.SoftCurrencyCount());
    if (Boosters) {
        Boosters->Init(pack, OutlineMaterial);
        // Set both ways each time, so a grid hidden by a pack without boosters comes back with the
        // next one.
        Boosters->Owner().SetActive(!pack.Boosters().empty());
    }
    LifeCounter->Init(pack.Rewards);
    NoAdsBundleView->Init(pack, OutlineMaterial);
    if (AdditionalBlock)
        AdditionalBlock->SetActive(GetRewardItem(pack.Rewards, RewardItemType::NoAds) ||
                                   GetRewardItem(pack.Rewards, RewardItemType::Energy));
}

}  // namespace Rerorod
