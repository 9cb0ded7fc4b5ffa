#include "game/screens/shop/offers/OfferTemplateBase.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/screens/boosters/EndlessBoosterTimer.h"
#include "game/screens/lives/LifeCounter.h"
#include "game/screens/shop/contents/BoosterIcons.h"
#include "game/screens/shop/contents/BundleBoosterView.h"
#include "game/screens/shop/contents/NoAdsBundleView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(OfferPreset, "Rerorod.Windows.Common.OfferPreset") {
    type.member("BoosterIcons", &OfferPreset::BoosterIcons);
    type.member("LifeCounter", &OfferPreset::LifeCounter);
    type.member("PresetObjects", &OfferPreset::PresetObjects);
    type.member("PresetBack", &OfferPreset::PresetBack);
}

DESCRIBE(OfferTemplateBase, "Rerorod.Windows.Common.OfferTemplateBase") {
    type.base<Engine::Component>();
    type.member("OfferPresets", &OfferTemplateBase::OfferPresets);
    type.member("noAdsBlock", &OfferTemplateBase::noAdsBlock);
    type.member("BoosterSprites", &OfferTemplateBase::BoosterSprites);
    type.member("Timer", &OfferTemplateBase::Timer);
    type.member("RewardHeaderObject", &OfferTemplateBase::RewardHeaderObject);
    type.member("OfferBackground", &OfferTemplateBase::OfferBackground);
}

DESCRIBE(MediumOfferTemplate, "Rerorod.Windows.Common.MediumOfferTemplate") {
    type.base<OfferTemplateBase>();
}

static bool ShowsRewardHeader(const PurchaseInfo& purchase) {
    const OfferRewardTextType setting =
        GameState::Instance().DefsController->FeaturesInfo()->OfferRewardTextType;
    if (setting != OfferRewardTextType::DisabledWhenSingleIAP) return setting == OfferRewardTextType::Enabled;
    return !purchase.IsIapOffer() || purchase.IsAdOffer() || purchase.IsHardOffer() || purchase.HasFreeOption;
}

void OfferTemplateBase::Init(const PurchaseInfo& purchase, const RewardPackInfo& reward) {
    if (!GameState::Instance().PurchasesController->GetSaleResources(purchase.Name)) return;
    const auto boosters = reward.Boosters();
    if (const OfferPreset* preset = BoosterIcons::ShowPreset(OfferPresets, boosters.size())) {
        BoosterIcons::Fill(preset->BoosterIcons, boosters, *BoosterSprites);
        preset->LifeCounter->Init(reward.Rewards);
        if (preset->PresetBack) preset->PresetBack->SetEnabled(reward.SoftCurrencyCount() < 1);
    }
    if (RewardHeaderObject) RewardHeaderObject->SetActive(ShowsRewardHeader(purchase));
    if (Timer) Timer->SetupStaticTimer(GetRewardItem(reward.Rewards, RewardItemType::EndlessBooster));
    noAdsBlock->Init(reward);
    SetupBlocks(reward);
}

void OfferTemplateBase::ShowOfferCoins(const RewardPackInfo& reward, Engine::SceneObject& block,
                                       CurrencyText& text) {
    block.SetActive(reward.SoftCurrencyCount() > 0);
    text.SetText("{0}", reward.SoftCurrencyCount());
}

}  // namespace Rerorod
