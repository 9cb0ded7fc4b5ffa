/*
 * Fills a view with a reward's picture and amounts, then builds the sequence that flies it to its
 * counter. Init must come before a flight, because the target is found by the stored
 * RewardItemInfo. GetFlyingAnimation extends the sequence begun by PrepareFlyingAnimation, and
 * both work on _flyingSeq, which DeInit resets.
 */
#include "game/screens/rewards/views/RewardItemView.h"

#include <algorithm>

#include "engine/graphics/Sprite.h"
#include "engine/motion/FadeTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/difficulty/DifficultyGradeViewsGroup.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/screens/rewards/RewardItemSprite.h"
#include "game/screens/rewards/flight/FlyingRewardBehaviour.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"
#include "game/screens/rewards/flight/FlyingRewardsHelper.h"
#include "game/screens/rewards/views/RewardCountView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RewardItemView, "Rerorod.Common.UI.RewardItemView") {
    type.base<BaseRewardItemView>();
    type.member("RewardBehaviour", &RewardItemView::RewardBehaviour);
    type.member("RewardImage", &RewardItemView::RewardImage);
    type.member("RewardBack", &RewardItemView::RewardBack);
    type.member("GlowView", &RewardItemView::GlowView);
    type.member("ShowGlowForAllTypes", &RewardItemView::ShowGlowForAllTypes);
    type.member("CountViews", &RewardItemView::CountViews);
    type.member("DifficultyGradeViewsGroup", &RewardItemView::DifficultyGradeViewsGroup);
    type.member("ShowRewardAnimation", &RewardItemView::ShowRewardAnimation);
    type.member("RewardEffect", &RewardItemView::RewardEffect);
}

void RewardItemView::Validate() {
    if (!RewardBehaviour) RewardBehaviour = Owner().GetComponent<FlyingRewardBehaviour>();
}

void RewardItemView::Init(const RewardItem& rewardItem) {
    RewardItemInfo = rewardItem.ItemInfo;
    // Clears the last reward's picture, so that a reused view does not show it until the new
    // sprite arrives.
    SetupSprite(nullptr);
    RewardItemSprite(rewardItem)
        .Then([view = Engine::Ref(this)](const Engine::Asset<Engine::Sprite>& sprite) {
            view->SetupSprite(sprite);
        });
    for (const Engine::Ref<RewardCountView>& count : CountViews) count->Setup(*RewardItemInfo);
    Show();
}

void RewardItemView::SetupSprite(const Engine::Asset<Engine::Sprite>& sprite) {
    RewardImage->Sprite = sprite;
    RewardImage->SetEnabled(sprite != nullptr);

    Engine::Vector2& size = RewardImage->Owner().Transform.SizeDelta;
    // Undoes the native size of an earlier NoAds picture before anything else. Say the usual size
    // is 100 by 100 and the sprite 180 by 120: 100 by 100 is stored, and the next call brings it
    // back. Without this step a second NoAds sprite would store 180 by 120 as the usual size.
    if (_usualImageSize) size = *std::exchange(_usualImageSize, std::nullopt);
    if (!sprite || !RewardItemInfo || RewardItemInfo->Type != RewardItemType::NoAds) return;
    _usualImageSize = size;
    RewardImage->SetNativeSize();
}

void RewardItemView::DeInit() {
    if (DifficultyGradeViewsGroup) DifficultyGradeViewsGroup->DeInit();
    // The callbacks of a flight hold a bare this, so the sequence must not outlive the view.
    TweenHelper::ResetSequence(_flyingSeq);
    if (RewardImage) SetupSprite(nullptr);
}

bool RewardItemView::IsActive() const {
    return Owner().IsActive();
}

// The first shown view in the order of CountViews wins; null when none is shown, as after
// take-off.
Engine::Ref<RewardCountView> RewardItemView::ActiveCountView() const {
    const auto found = std::ranges::find_if(CountViews, [](const auto& count) { return count->IsShown(); });
    return found != CountViews.end() ? *found : nullptr;
}

void RewardItemView::ShowGlow() {
    // With ShowGlowForAllTypes false, this call switches the glow off.
    if (GlowView) GlowView->SetActive(ShowGlowForAllTypes);
}

void RewardItemView::HideGlow() {
    if (GlowView) GlowView->SetActive(false);
}

Engine::Sequence RewardItemView::PrepareFlyingAnimation(float startDelay) {
    _flyingSeq = TweenHelper::ReplaceSequence(this, _flyingSeq);
    _flyingSeq.AppendInterval(std::max(startDelay, 0.0f));
    if (RewardEffect) _flyingSeq.AppendCallback([this] { RewardEffect->Play(); });
    // Both branches last FlightPause, so take-off does not depend on whether there is something to
    // fade. A delay of 0.3 gives take-off at 0.8 seconds, and a negative one counts as 0 and gives
    // 0.5.
    if (ShowRewardAnimation && ShowRewardAnimation->AlphaItem)
        _flyingSeq.Append(FadeTo(*ShowRewardAnimation->AlphaItem, 0, FlightPause));
    else
        _flyingSeq.AppendInterval(FlightPause);
    return _flyingSeq.AppendCallback([this] {
        if (Canvas() && Canvas()->OverrideSorting) Canvas()->SortingOrder = 101;
        HideGlow();
        // The counts stay hidden after the flight, until Setup shows the fitting ones again in the
        // next Init.
        for (const Engine::Ref<RewardCountView>& count : CountViews) count->Hide();
    });
}

Engine::Sequence RewardItemView::GetFlyingAnimation(float startDelay, bool autoHideTarget) {
    const Engine::Ref<FlyingRewardTarget> target = FlyingRewardsHelper::GetRewardTarget(*RewardItemInfo);
    // Leaves before PrepareFlyingAnimation, so a reward without a target gets an empty sequence
    // and a flight already under way is not replaced.
    if (!target) return {};
    const Engine::Sequence flight = PrepareFlyingAnimation(startDelay);
    // If take-off is at 0.8 and the flight takes 1 second, the view hides and the counter reacts
    // at 1.8, and the target hides at 2.3 if autoHideTarget is set.
    return flight.Append(RewardBehaviour->GetFlyingAnimation(target))
        .AppendCallback([this, target] {
            Hide();
            if (target) DoRewardCounterAction(*target);
        })
        .AppendInterval(FlightPause)
        .AppendCallback([target, autoHideTarget] {
            if (autoHideTarget && target) target->Hide();
        });
}

void RewardItemView::DoRewardCounterAction(FlyingRewardTarget& target) const {
    // A target that is no IRewardCounterUi skips the counting animation but is still told that the
    // rewards are in.
    if (auto* counter = dynamic_cast<IRewardCounterUi*>(&target))
        counter->StartAnimation(RewardItemInfo->Type);
    target.OnAllRewardsCollected();
}

}  // namespace Rerorod
