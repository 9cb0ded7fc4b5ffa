/*
 * Shows a list of rewards in blocks: boosters, time without ads, and coins. Init finds the rewards
 * of each kind in the list; the booster and coin blocks show only when their kind is present,
 * while the no-ads view decides for itself. An empty list, or a view without presets, leaves
 * everything as it was.
 */
#include "game/screens/shop/contents/CrossPromoBoostersView.h"

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/screens/boosters/EndlessBoosterTimer.h"
#include "game/screens/shop/contents/BoosterIcons.h"
#include "game/screens/shop/contents/BundleBoosterView.h"
#include "game/screens/shop/contents/NoAdsBundleView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CrossPromoBoosterPreset, "Rerorod.Windows.Common.CrossPromoBoosterPreset") {
    type.member("BoosterIcons", &CrossPromoBoosterPreset::BoosterIcons);
    type.member("PresetObjects", &CrossPromoBoosterPreset::PresetObjects);
    type.member("Timer", &CrossPromoBoosterPreset::Timer);
}

DESCRIBE(CrossPromoBoostersView, "Rerorod.Windows.Common.CrossPromoBoostersView") {
    type.base<Engine::Component>();
    type.member("Presets", &CrossPromoBoostersView::Presets);
    type.member("DefaultBlockRoot", &CrossPromoBoostersView::DefaultBlockRoot);
    type.member("NoAdsBundleView", &CrossPromoBoostersView::NoAdsBundleView);
    type.member("BoosterBlock", &CrossPromoBoostersView::BoosterBlock);
    type.member("CoinsBlock", &CrossPromoBoostersView::CoinsBlock);
    type.member("CurrencyText", &CrossPromoBoostersView::CurrencyText);
    type.member("BoosterSprites", &CrossPromoBoostersView::BoosterSprites);
    type.member("UseSmallTemplate", &CrossPromoBoostersView::UseSmallTemplate);
    type.member("NoAdsOnlyView", &CrossPromoBoostersView::NoAdsOnlyView);
    type.member("Timer", &CrossPromoBoostersView::Timer);
}

void CrossPromoBoostersView::Init(const std::vector<RewardItemInfo>& rewards) {
    if (rewards.empty()) return;
    // A pack made only to borrow Boosters(), which picks the boosters out of the rewards.
    RewardPackInfo pack;
    pack.Rewards = rewards;
    const auto boosters = pack.Boosters();
    // With no boosters the smallest preset is still chosen, so the code goes on to the other
    // rewards; BoosterBlock goes off and Fill hides the preset's icons.
    const CrossPromoBoosterPreset* preset = BoosterIcons::ShowPreset(Presets, boosters.size());
    if (!preset) return;

    NoAdsBundleView->Init(rewards);
    BoosterBlock->SetActive(!boosters.empty());
    BoosterIcons::Fill(preset->BoosterIcons, boosters, *BoosterSprites);
    // Either timer may be missing. Both get the same endless booster, or null when the rewards
    // hold none.
    for (const auto& timer : {preset->Timer, Timer}) {
        if (timer) timer->SetupStaticTimer(GetRewardItem(rewards, RewardItemType::EndlessBooster));
    }

    // The small template hides the default block when the only reward is no ads; with a second
    // reward, even of coins, the default block stays.
    if (NoAdsOnlyView && UseSmallTemplate) {
        const bool isNoAdsOnly = rewards.size() == 1 && rewards.front().Type == RewardItemType::NoAds;
        DefaultBlockRoot->SetActive(!isNoAdsOnly);
        // Off unless needed; in the no-ads-only case its Init sets the visibility anew, and leaves
        // it off if the ads are already gone for good.
        NoAdsOnlyView->Owner().SetActive(false);
        if (isNoAdsOnly) NoAdsOnlyView->Init(rewards);
    }

    const RewardItemInfo* coins = GetRewardItem(rewards, RewardItemType::Currency);
    CoinsBlock->SetActive(coins != nullptr);
    if (coins) CurrencyText->SetText("{0}", coins->Value);
}

}  // namespace Rerorod
