/*
 * Fills the card of a pack without ads: its timer, its reward objects and its coins.
 * ShopItem::Init stores the purchase before it calls ShowContents, so the timer can be set up by
 * the purchase's name.
 */
#include "game/screens/shop/cards/NoAdsPackView.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/screens/shop/contents/NoAdsPackContents.h"
#include "game/screens/shop/contents/SaleTimer.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(NoAdsPackView, "Rerorod.Common.UI.Shop.NoAdsPackView") {
    type.base<ShopItem>();
    type.member("Timer", &NoAdsPackView::Timer);
    type.member("CurrencyText", &NoAdsPackView::CurrencyText);
    type.member("Reward", &NoAdsPackView::Reward);
    type.member("NoAdsReward", &NoAdsPackView::NoAdsReward);
    type.member("PlusIcon", &NoAdsPackView::PlusIcon);
}

void NoAdsPackView::ShowContents(const RewardPackInfo& pack, const PurchaseViewInfo&) {
    Timer->Init(Info()->Name);
    // The three objects are passed as references, so they must be assigned; unlike some parts of
    // other cards, they are not tested.
    ShowNoAdsPackContents(pack, *NoAdsReward, *PlusIcon, *Reward);
    CurrencyText->SetText("{0}", pack.SoftCurrencyCount());
}

}  // namespace Rerorod
