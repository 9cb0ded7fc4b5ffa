/*
 * Runs the skeleton effects around a reward and builds the tweens with which an item appears. An
 * effect's Play restarts the skeleton and subscribes OnCompleteAnimation, which each subclass
 * overrides to end in its own way. UiRewardCollectEffect can also reach that end early, from its
 * frame check. ShowRewardAnimation stands apart: it turns lists of timed steps into one sequence
 * for the caller.
 */
#include "game/screens/rewards/views/RewardEffects.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/Object.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/TweenHelper.h"
#include "engine/motion/FadeTweens.h"
#include "game/common_ui/SkeletonWrappers.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseRewardEffect, "Rerorod.Common.UI.BaseRewardEffect")
{
    type.base<Engine::Component>();
    type.member("Animation", &BaseRewardEffect::Animation);
    type.member("AnimationName", &BaseRewardEffect::AnimationName);
}

DESCRIBE(RewardEffect, "Rerorod.Common.UI.RewardEffect")
{ type.base<BaseRewardEffect>(); }

DESCRIBE(UiRewardCollectEffect, "Rerorod.Common.UI.UiRewardCollectEffect")
{
    type.base<BaseRewardEffect>();
    type.member("UiRoot", &UiRewardCollectEffect::UiRoot);
    type.member("PunchDuration", &UiRewardCollectEffect::PunchDuration);
    type.member("PlayPunchPosition", &UiRewardCollectEffect::PlayPunchPosition);
    type.member("PunchDirection", &UiRewardCollectEffect::PunchDirection);
    type.member("PunchVibrato", &UiRewardCollectEffect::PunchVibrato);
    type.member("PlayPunchScale", &UiRewardCollectEffect::PlayPunchScale);
    type.member("ScalePunchOffset", &UiRewardCollectEffect::ScalePunchOffset);
    type.member("ScalePunchVibrato", &UiRewardCollectEffect::ScalePunchVibrato);
}

DESCRIBE(ShowRewardAnimation, "Rerorod.Common.UI.ShowRewardAnimation")
{
    type.base<Engine::Component>();
    type.member("AlphaItem", &ShowRewardAnimation::AlphaItem);
    type.member("RewardImageTransform", &ShowRewardAnimation::RewardImageTransform);
    type.member("FadeAnimations", &ShowRewardAnimation::FadeAnimations);
    type.member("RewardImageScaleAnimations", &ShowRewardAnimation::RewardImageScaleAnimations);
    type.member("Ease", &ShowRewardAnimation::Ease);
    type.member("Fps", &ShowRewardAnimation::Fps);
}

void BaseRewardEffect::Validate() {
    if (!Animation)
        Animation = Owner().GetComponentInChildren<SkeletonGraphicsWrapper>(Engine::Inactive::Include);
}

void BaseRewardEffect::Play() {
    Animation->Show();
    Animation->Initialize(true);
    Animation->SetupAnimation(AnimationName);
    Animation->RewindToStartFrame();
    Animation->SetupTimeScale(1);
    // The method is virtual, so the subclass's own ending runs: a fade in RewardEffect, a reset of
    // the state in UiRewardCollectEffect.
    Animation->OnCompleteAnimation.Subscribe(this, {this, &BaseRewardEffect::OnCompleteAnimation});
}

void BaseRewardEffect::Hide() {
    Animation->Hide();
}

void RewardEffect::Play() {
    FadeTo(*Animation->Animation(), 1, FadeDuration);
    BaseRewardEffect::Play();
}

void RewardEffect::OnCompleteAnimation() {
    FadeTo(*Animation->Animation(), 0, FadeDuration);
}

void UiRewardCollectEffect::Validate() {
    BaseRewardEffect::Validate();
    if (!UiRoot) UiRoot = &Owner();
}

void UiRewardCollectEffect::Play() {
    BaseRewardEffect::Play();
    _isPlaying = true;
    // A push still under way from an earlier landing gives way to the new one. Both punches go in
    // at 0 and so run side by side.
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    if (PlayPunchPosition)
        _sequence.Insert(0, PunchPosition(*UiRoot, {PunchDirection, PunchVibrato}, PunchDuration));
    if (PlayPunchScale)
        _sequence.Insert(0,
                         PunchScale(*UiRoot, {Engine::Vector3(1, 1, 1) * ScalePunchOffset, ScalePunchVibrato},
                                    PunchDuration));
}

void UiRewardCollectEffect::OnFrame() {
    // With SetupDuration(0.5) the effect ends on the first frame whose animation time is 0.5 or
    // more. The flag keeps a finished effect from ending again on later frames.
    if (_isPlaying && _duration >= 0 && Animation->GetCurrentTime() >= _duration) OnCompleteAnimation();
}

void UiRewardCollectEffect::OnCompleteAnimation() {
    Hide();
    _isPlaying = false;
    // The limit holds for one play, so SetupDuration has to be called anew for the next one.
    _duration = -1;
}

// CreateAnimation sets no starting values, so call this first if the item is to come up from
// nothing.
void ShowRewardAnimation::Hide() {
    AlphaItem->Alpha = 0;
    RewardImageTransform->Transform.LocalScale = {};
}

Engine::Sequence ShowRewardAnimation::CreateAnimation(const Engine::Ref<Engine::Object>& owner) {
    const Engine::Sequence sequence = TweenHelper::CreateSequence(owner).SetEase(Ease);
    // Only the delays add up, not the durations. Delays of 0, 0.2 and 0.1 seconds start the steps
    // at 0, 0.2 and 0.3, so a long step may overlap the next. Each list counts from 0 again, which
    // lets fade and scale run in parallel.
    const auto add = [&](std::vector<FloatAnimationFrames>& steps, const auto& makeTween) {
        double start = 0;
        for (FloatAnimationFrames& step : steps) {
            // The step must know the rate before its delay and duration are read below.
            step.SetFps(Fps);
            start += step.StartDelay();
            sequence.Insert(start, makeTween(step.EndValue, step.Duration()));
        }
    };
    add(FadeAnimations, [this](float alpha, float seconds) { return FadeTo(*AlphaItem, alpha, seconds); });
    add(RewardImageScaleAnimations,
        [this](float scale, float seconds) { return ScaleTo(*RewardImageTransform, scale, seconds); });
    // Comes after the last tween to end. The action is looked up now, so one set after this call
    // is missing from the sequence.
    if (_onCompleteAction) sequence.AppendCallback(_onCompleteAction);
    return sequence;
}

}  // namespace Rerorod
