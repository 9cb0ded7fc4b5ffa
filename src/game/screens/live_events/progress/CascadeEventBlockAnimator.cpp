/*
 * Plays a swing of four scale steps on its owner and, where asked and possible, fades the block
 * out during the second step and back in during the third. Each start first finishes the swing
 * that is still running, puts the block back to rest and then builds a new sequence. The caller's
 * action sits between the two fades, at the moment alpha reaches zero.
 */
#include "game/screens/live_events/progress/CascadeEventBlockAnimator.h"

#include "engine/motion/TransformTweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/core/sound/SoundHelper.h"

namespace Rerorod {

DESCRIBE(CascadeEventBlockAnimator, "Rerorod.Common.UI.CascadeEventBlockAnimator") {
    type.base<Engine::Component>();
    type.member("animationPhase_1", &CascadeEventBlockAnimator::animationPhase_1);
    type.member("animationPhase_2", &CascadeEventBlockAnimator::animationPhase_2);
    type.member("animationPhase_3", &CascadeEventBlockAnimator::animationPhase_3);
    type.member("animationPhase_4", &CascadeEventBlockAnimator::animationPhase_4);
    type.member("scaleFactor_1", &CascadeEventBlockAnimator::scaleFactor_1);
    type.member("scaleFactor_2", &CascadeEventBlockAnimator::scaleFactor_2);
    type.member("scaleFactor_3", &CascadeEventBlockAnimator::scaleFactor_3);
    type.member("animationEase_1", &CascadeEventBlockAnimator::animationEase_1);
    type.member("animationEase_2", &CascadeEventBlockAnimator::animationEase_2);
    type.member("animationEase_3", &CascadeEventBlockAnimator::animationEase_3);
    type.member("animationEase_4", &CascadeEventBlockAnimator::animationEase_4);
    type.member("AnimationWithTransparency", &CascadeEventBlockAnimator::AnimationWithTransparency);
    type.member("CanvasGroup", &CascadeEventBlockAnimator::CanvasGroup);
    type.member("HidePhaseAnimation", &CascadeEventBlockAnimator::HidePhaseAnimation);
}

void CascadeEventBlockAnimator::StartAnimation(bool withHide, std::function<void()> onIconShown) {
    // Taken once, at the first start, so that later swings are measured against the same size and
    // repeated starts cannot make the block creep.
    if (!_defaultScale) _defaultScale = Owner().Transform.LocalScale;
    // With its callbacks, or a tap in mid-swing would leave the old picture standing.
    _sequence = TweenHelper::ReplaceSequence(this, _sequence, true, true);
    Rest();

    const bool fades = withHide && CanFade();
    // Targets are factors of the resting size, not of the step before: 1.04 and then 0.98 end at
    // 98% of it.
    const auto scale = [this](float factor, float seconds, const Engine::Ease& ease) {
        _sequence.Append(Engine::ScaleTo(Owner(), *_defaultScale * factor, seconds).SetEase(ease));
    };
    const auto fade = [this, fades](float alpha, float seconds) {
        if (fades) _sequence.Join(Engine::TweenTo(*CanvasGroup, &Engine::CanvasGroup::Alpha, alpha, seconds));
    };
    scale(scaleFactor_1, animationPhase_1, animationEase_1);
    // The phases hold end times, so a step lasts the difference to the one before. With the
    // defaults the steps take 0.1, 0.1, 0.2 and 0.1 seconds; the times must not fall from one
    // phase to the next.
    scale(scaleFactor_2, animationPhase_2 - animationPhase_1, animationEase_2);
    fade(0, animationPhase_2 - animationPhase_1);
    if (fades && onIconShown) _sequence.AppendCallback(std::move(onIconShown));
    scale(scaleFactor_3, animationPhase_3 - animationPhase_2, animationEase_3);
    fade(1, animationPhase_3 - animationPhase_2);
    scale(1, animationPhase_4 - animationPhase_3, animationEase_4);

    if (!withHide) return;
    if (HidePhaseAnimation) HidePhaseAnimation->PlayFirstAnimation();
    SoundHelper::PlaySound(LevelUp);
}

void CascadeEventBlockAnimator::Rest() {
    Owner().Transform.LocalScale = *_defaultScale;
    if (CanFade()) CanvasGroup->Alpha = 1;
}

}  // namespace Rerorod
