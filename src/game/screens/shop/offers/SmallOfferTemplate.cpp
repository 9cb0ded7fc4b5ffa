/*
 * Lays out a small offer in one of two shapes: the default block, or a single view for a pack that
 * holds nothing but the end of ads.
 */
#include "game/screens/shop/offers/SmallOfferTemplate.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/screens/shop/contents/NoAdsBundleView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SmallOfferTemplate, "Rerorod.Windows.Common.SmallOfferTemplate") {
    type.base<OfferTemplateBase>();
    type.member("DefaultBlockRoot", &SmallOfferTemplate::DefaultBlockRoot);
    type.member("CoinsBlock", &SmallOfferTemplate::CoinsBlock);
    type.member("CurrencyText", &SmallOfferTemplate::CurrencyText);
    type.member("Coins", &SmallOfferTemplate::Coins);
    type.member("CoinsBackground", &SmallOfferTemplate::CoinsBackground);
    type.member("NoAdsOnlyView", &SmallOfferTemplate::NoAdsOnlyView);
}

void SmallOfferTemplate::SetupBlocks(const RewardPackInfo& reward) {
    // Size is tested before front(), which must not be called on an empty list. NoAds together
    // with coins makes two rewards, so such a pack keeps the default block, as does every pack
    // when the view is missing.
    const bool isNoAdsOnly =
        NoAdsOnlyView && reward.Rewards.size() == 1 && reward.Rewards.front().Type == RewardItemType::NoAds;
    DefaultBlockRoot->SetActive(!isNoAdsOnly);
    // Switched off before Init, so that a template set up again does not keep the view of an
    // earlier pack.
    if (NoAdsOnlyView) NoAdsOnlyView->Owner().SetActive(false);
    if (isNoAdsOnly) NoAdsOnlyView->Init(reward);
    ShowOfferCoins(reward, *CoinsBlock, *CurrencyText);
}

}  // namespace Rerorod
