#include "game/screens/rewards/views/CustomRewardItemView.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/screens/rewards/flight/FlyingRewardBehaviour.h"
#include "game/screens/rewards/views/RewardCountView.h"
#include "game/screens/rewards/views/RewardEffect.h"
#include "game/screens/rewards/views/RewardItemView.h"
#include "game/screens/rewards/views/ShowRewardAnimation.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Exception.h"

namespace Rerorod {

DESCRIBE(CustomRewardItemView, "Rerorod.Common.UI.CustomRewardItemView") {
    type.base<BaseRewardItemView>();
    type.member("OverrideSettings", &CustomRewardItemView::OverrideSettings);
    type.member("FlySettings", &CustomRewardItemView::FlySettings);
    type.member("BaseRewardView", &CustomRewardItemView::BaseRewardView);
}

DESCRIBE(CurrencyRewardItemView, "Rerorod.Common.UI.CurrencyRewardItemView") {
    type.base<CustomRewardItemView>();
    type.member("Coins", &CurrencyRewardItemView::Coins);
}

DESCRIBE(StarRewardItemView, "Rerorod.Common.UI.StarRewardItemView") {
    type.base<CustomRewardItemView>();
    type.member("TrailFab", &StarRewardItemView::TrailFab);
}

void CustomRewardItemView::Init(const RewardItem& rewardItem, const Engine::Ref<RewardItemView>& sample) {
    if (!BaseRewardView && sample) BaseRewardView = CreateInstance(sample, &Owner());
    if (!BaseRewardView)
        QL::Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::NullReferenceException>(
                                    "CustomRewardItemView.Init: the sample is missing"),
                                true);
    Init(rewardItem);
}

void CustomRewardItemView::Init(const RewardItem& rewardItem) {
    if (BaseRewardView) {
        OverrideViewSettings();
        BaseRewardView->Init(rewardItem);
        RewardItemInfo = BaseRewardView->RewardItemInfo;
        if (const auto canvas = BaseRewardView->Canvas()) canvas->OverrideSorting = false;
        BaseRewardView->Owner().Transform.SetLocalPosition({});
    }
    Show();
}

void CustomRewardItemView::OverrideViewSettings() {
    if (OverrideSettings && FlySettings)
        ExportSettingsIntoView(*BaseRewardView);
    else
        FlySettings = BaseRewardView->RewardBehaviour;
}

void CustomRewardItemView::ExportSettingsIntoView(RewardItemView& view) const {
    view.RewardBehaviour->ImportSettings(*FlySettings);
}

void CustomRewardItemView::ImportSettingsFromView(const RewardItemView& view) {
    FlySettings->ImportSettings(*view.RewardBehaviour);
}

void CustomRewardItemView::HideInnerImage() {
    if (BaseRewardView) BaseRewardView->RewardImage->Owner().SetActive(false);
}

Engine::Ref<RewardCountView> CustomRewardItemView::ActiveCountView() const {
    return BaseRewardView ? BaseRewardView->ActiveCountView() : nullptr;
}

void CustomRewardItemView::ShowGlow() {
    if (BaseRewardView) BaseRewardView->ShowGlow();
}

void CustomRewardItemView::HideGlow() {
    if (BaseRewardView) BaseRewardView->HideGlow();
}

Engine::Sequence CustomRewardItemView::GetFlyingAnimation(float startDelay, bool autoHideTarget) {
    return BaseRewardView ? BaseRewardView->GetFlyingAnimation(startDelay, autoHideTarget)
                          : Engine::Sequence();
}

Engine::Ref<ShowRewardAnimation> CustomRewardItemView::GetShowRewardAnimation() {
    return BaseRewardView ? BaseRewardView->GetShowRewardAnimation() : nullptr;
}

Engine::Ref<RewardEffect> CustomRewardItemView::GetRewardEffect() const {
    return BaseRewardView ? BaseRewardView->GetRewardEffect() : nullptr;
}

void CurrencyRewardItemView::Init(const RewardItem& rewardItem, const Engine::Ref<RewardItemView>& sample) {
    CustomRewardItemView::Init(rewardItem, sample);
    HideInnerImage();
}

void StarRewardItemView::Init(const RewardItem& rewardItem, const Engine::Ref<RewardItemView>& sample) {
    CustomRewardItemView::Init(rewardItem, sample);
    if (!BaseRewardView) return;
    BaseRewardView->Owner().Transform.LocalScale = {1, 1, 1};
    if (const auto canvas = BaseRewardView->Canvas()) canvas->OverrideSorting = true;
    if (_trail) return;
    _trail = TrailFab->Copy(&BaseRewardView->RewardImage->Owner());
    _trail->Transform.SetLocalPosition({});
}

}  // namespace Rerorod
