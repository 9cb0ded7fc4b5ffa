/*
 * Plays a reward effect and punches the position, the scale or both of a UI object along with it.
 * Play starts the punches, and OnFrame watches the animation's clock to end it early when a limit
 * is set. The limit serves one playing: OnCompleteAnimation clears it, so SetupDuration is needed
 * again before each shortened Play.
 */
#include "game/screens/rewards/views/UiRewardCollectEffect.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UiRewardCollectEffect, "Rerorod.Common.UI.UiRewardCollectEffect") {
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

void UiRewardCollectEffect::Validate() {
    BaseRewardEffect::Validate();
    // Play dereferences UiRoot without a check, so this fallback has to run before it when the
    // field is left empty.
    if (!UiRoot) UiRoot = &Owner();
}

void UiRewardCollectEffect::Play() {
    BaseRewardEffect::Play();
    _isPlaying = true;
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    if (PlayPunchPosition)
        _sequence.Insert(0, PunchPosition(*UiRoot, {PunchDirection, PunchVibrato}, PunchDuration));
    // Also placed at time zero, so with both flags on the two punches run together.
    if (PlayPunchScale)
        _sequence.Insert(0,
                         PunchScale(*UiRoot, {Engine::Vector3(1, 1, 1) * ScalePunchOffset, ScalePunchVibrato},
                                    PunchDuration));
}

void UiRewardCollectEffect::OnFrame() {
    // With a limit of 0.5, the first frame whose animation time is 0.5 or more ends the effect, so
    // it can overshoot by part of a frame.
    if (_isPlaying && _duration >= 0 && Animation->GetCurrentTime() >= _duration) OnCompleteAnimation();
}

void UiRewardCollectEffect::OnCompleteAnimation() {
    Hide();
    _isPlaying = false;
    _duration = -1;
}

}  // namespace Rerorod
