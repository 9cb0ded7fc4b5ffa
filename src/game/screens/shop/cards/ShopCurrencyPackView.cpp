/*
 * Fills the card of a coin pack: the amount as its title, then an optional name and an optional
 * icon for a time without ads. ShopItem::Init calls ShowContents only when the purchase has a
 * reward pack.
 */
#include "game/screens/shop/cards/ShopCurrencyPackView.h"

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/screens/shop/cards/BundleView.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(ShopCurrencyPackView, "Rerorod.Common.UI.Shop.ShopCurrencyPackView") {
    type.base<ShopItem>();
    type.member("PackTitle", &ShopCurrencyPackView::PackTitle);
    type.member("NameText", &ShopCurrencyPackView::NameText);
    type.member("NoAdsIcon", &ShopCurrencyPackView::NoAdsIcon);
}

void ShopCurrencyPackView::ShowContents(const RewardPackInfo& pack, const PurchaseViewInfo& view) {
    PackTitle->SetText("{0}", pack.SoftCurrencyCount());
    // The id pattern is shared with BundleView, so changing it there changes the names asked for
    // here.
    if (NameText) NameText->SetText(Runtime::Format(BundleView::BundleNameId, view.Title));
    const RewardItemInfo* noAds = GetRewardItem(pack.Rewards, RewardItemType::NoAds);
    // The reward must be present and above zero. A NoAds reward with the value 0 leaves this icon
    // hidden, while BundleView's AdditionalBlock asks only whether the reward is there.
    if (NoAdsIcon) NoAdsIcon->SetActive(noAds && noAds->Value > 0);
}

}  // namespace Rerorod
