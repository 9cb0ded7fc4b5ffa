#include "game/screens/live_events/rewards/CascadeEventRewardTemplate.h"

#include <algorithm>

#include "engine/ui/Image.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/screens/lives/LifeCounter.h"
#include "game/screens/shop/contents/BoosterIcons.h"
#include "game/screens/shop/contents/BundleBoosterView.h"
#include "ql/log/Log.h"

namespace Rerorod {

DESCRIBE(RewardFramePreset, "Rerorod.Common.UI.RewardFramePreset") {
    type.member("RewardFrameIcons", &RewardFramePreset::RewardFrameIcons);
    type.member("SoftContainer", &RewardFramePreset::SoftContainer);
    type.member("energyCounterBlock", &RewardFramePreset::energyCounterBlock);
    type.member("BoosterViews", &RewardFramePreset::BoosterViews);
    type.member("RewardPresetObjects", &RewardFramePreset::RewardPresetObjects);
}

DESCRIBE(CascadeEventRewardTemplate, "Rerorod.Common.UI.CascadeEventRewardTemplate") {
    type.base<Engine::Component>();
    type.member("RewardPresets", &CascadeEventRewardTemplate::RewardPresets);
    type.member("RewardFrameIcon", &CascadeEventRewardTemplate::RewardFrameIcon);
    type.member("SoftBlock", &CascadeEventRewardTemplate::SoftBlock);
    type.member("CurrencyText", &CascadeEventRewardTemplate::CurrencyText);
    type.member("BoosterSprites", &CascadeEventRewardTemplate::BoosterSprites);
}

void CascadeEventRewardTemplate::Init(const RewardPackInfo& reward) {
    if (RewardPresets.empty())
        return QL::Log::TraceError(RerorodLogTag::Behaviour, "SoftContainer in the selected preset is null.");
    const std::vector<RewardItemInfo> boosters = reward.Boosters();
    const bool hasLives = std::ranges::any_of(reward.Rewards, [](const RewardItemInfo& item) {
        return item.Type == RewardItemType::Energy || item.Type == RewardItemType::EndlessEnergy;
    });
    const RewardFramePreset& preset = ChoosePreset(boosters.size() + (hasLives ? 1 : 0));
    for (const RewardFramePreset& other : RewardPresets)
        other.RewardPresetObjects->SetActive(&other == &preset);
    RewardFrameIcon->Sprite = preset.RewardFrameIcons;

    MakeTransformChild(preset.SoftContainer, *SoftBlock);
    preset.SoftContainer->SetActive(reward.SoftCurrencyCount() > 0);
    CurrencyText->SetText("{0}", reward.SoftCurrencyCount());
    BoosterIcons::Fill(preset.BoosterViews, boosters, *BoosterSprites);
    if (preset.energyCounterBlock) preset.energyCounterBlock->Init(reward.Rewards);
}

const RewardFramePreset& CascadeEventRewardTemplate::ChoosePreset(size_t count) {
    const auto capacity = [](const RewardFramePreset& preset) { return preset.BoosterViews.size(); };
    std::ranges::sort(RewardPresets, {}, capacity);
    const auto fitting = std::ranges::lower_bound(RewardPresets, count, {}, capacity);
    return fitting == RewardPresets.end() ? RewardPresets.back() : *fitting;
}

}  // namespace Rerorod
