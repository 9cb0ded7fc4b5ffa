/*
 * Scales an object through three timed stretches and back to the size it had. StartBounce records
 * that size and resets the time; OnLateFrame then applies ScaleFactor each frame until the last
 * keyframe has passed, restores the size and sets AnimationEnded.
 */
#include "game/kitchen/views/ObjectScaleAnimation.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Clock.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ObjectScaleAnimation, "Rerorod.Kitchen.Views.ObjectScaleAnimation") {
    type.base<Engine::Component>();
    type.member("Keyframe_1", &ObjectScaleAnimation::Keyframe_1);
    type.member("Keyframe_2", &ObjectScaleAnimation::Keyframe_2);
    type.member("Keyframe_3", &ObjectScaleAnimation::Keyframe_3);
    type.member("ScaleFactor_1", &ObjectScaleAnimation::ScaleFactor_1);
    type.member("ScaleFactor_2", &ObjectScaleAnimation::ScaleFactor_2);
    type.member("DisableAfterAnimation", &ObjectScaleAnimation::DisableAfterAnimation);
}

void ObjectScaleAnimation::StartBounce() {
    // A restart during a bounce keeps the recorded scale. Reading it again would take a size in
    // mid-bounce for the natural one, and the object would end at the wrong scale.
    if (!_animationStarted) _defaultObjectScale = Owner().Transform.LocalScale;
    _time = 0;
    _animationStarted = true;
    AnimationEnded = false;
    if (DisableAfterAnimation) Owner().SetActive(true);
}

void ObjectScaleAnimation::ResetSpriteHeart() {
    Owner().SetActive(true);
    Owner().Transform.LocalScale = {1, 1, 1};
}

void ObjectScaleAnimation::OnLateFrame() {
    if (!_animationStarted) return;
    Owner().Transform.LocalScale = _defaultObjectScale * ScaleFactor();
    _time += Engine::Clock::Get().FrameTime;
    if (_time <= Keyframe_3) return;

    _animationStarted = false;
    AnimationEnded = true;
    // The last step rarely lands exactly on Keyframe_3, so the recorded scale is put back
    // outright.
    Owner().Transform.LocalScale = _defaultObjectScale;
    if (DisableAfterAnimation) Owner().SetActive(false);
}

float ObjectScaleAnimation::ScaleFactor() const {
    const auto blend = [this](float start, float end, float from, float to) {
        // Two keyframes at the same time give a share of 1, which jumps to the target and avoids a
        // division by zero.
        const float share = end > start ? std::clamp((_time - start) / (end - start), 0.0f, 1.0f) : 1;
        return Engine::Lerp(from, to, share * share * (3 - 2 * share));
    };
    // With the default values, a time of 0.05 is half of the first stretch: the share 0.5 is
    // smoothed to 0.5, and the factor is 1.02. At 0.15 it is 1.01, halfway between 1.04 and 0.98.
    if (_time <= Keyframe_1) return blend(0, Keyframe_1, 1, ScaleFactor_1);
    if (_time <= Keyframe_2) return blend(Keyframe_1, Keyframe_2, ScaleFactor_1, ScaleFactor_2);
    return blend(Keyframe_2, Keyframe_3, ScaleFactor_2, 1);
}

}  // namespace Rerorod
