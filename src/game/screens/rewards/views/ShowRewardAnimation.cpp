/*
 * Turns two lists of timed steps, one for opacity and one for scale, into a single tween sequence.
 * Both lists are laid out from time zero, so the fade and the growth run side by side. Hide sets
 * the empty starting state and is not part of CreateAnimation, so a caller that wants to begin
 * from nothing calls Hide first, as Test does.
 */
#include "game/screens/rewards/views/ShowRewardAnimation.h"

#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/Object.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/motion/TweenHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ShowRewardAnimation, "Rerorod.Common.UI.ShowRewardAnimation") {
    type.base<Engine::Component>();
    type.member("AlphaItem", &ShowRewardAnimation::AlphaItem);
    type.member("RewardImageTransform", &ShowRewardAnimation::RewardImageTransform);
    type.member("FadeAnimations", &ShowRewardAnimation::FadeAnimations);
    type.member("RewardImageScaleAnimations", &ShowRewardAnimation::RewardImageScaleAnimations);
    type.member("Ease", &ShowRewardAnimation::Ease);
    type.member("Fps", &ShowRewardAnimation::Fps);
}

void ShowRewardAnimation::Hide() {
    AlphaItem->Alpha = 0;
    RewardImageTransform->Transform.LocalScale = {};
}

Engine::Sequence ShowRewardAnimation::CreateAnimation(const Engine::Ref<Engine::Object>& owner) {
    const Engine::Sequence sequence = TweenHelper::CreateSequence(owner).SetEase(Ease);
    const auto add = [&](std::vector<FloatAnimationFrames>& steps, const auto& makeTween) {
        double start = 0;
        // Delays add up but durations do not: with delays of 0.2 and 0.3 the steps start at 0.2
        // and 0.5, however long the first one lasts, so steps of one list can overlap.
        for (FloatAnimationFrames& step : steps) {
            // The rate is written into the stored step, so a changed Fps takes effect at the next
            // CreateAnimation.
            step.SetFps(Fps);
            start += step.StartDelay();
            sequence.Insert(start, makeTween(step.EndValue, step.Duration()));
        }
    };
    add(FadeAnimations, [this](float alpha, float seconds) { return FadeTo(*AlphaItem, alpha, seconds); });
    add(RewardImageScaleAnimations,
        [this](float scale, float seconds) { return ScaleTo(*RewardImageTransform, scale, seconds); });
    // The action is read here, so it must be set before the sequence is built. Appending puts it
    // after the longer of the two lists.
    if (_onCompleteAction) sequence.AppendCallback(_onCompleteAction);
    return sequence;
}

void ShowRewardAnimation::Test() {
    Hide();
    CreateAnimation(this);
}

}  // namespace Rerorod
