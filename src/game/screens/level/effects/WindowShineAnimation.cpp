/*
 * Starts endless tweens for two decorations, a turning and pulsing shine and a blinking sparkle.
 * Each is set going once in OnStart, with a random angle or delay so that several copies don't
 * move alike.
 */
#include "game/screens/level/effects/WindowShineAnimation.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"

namespace Rerorod {

DESCRIBE(WindowShineAnimation, "Rerorod.Windows.Kitchen.WindowShineAnimation") {
    type.base<Engine::Component>();
    type.member("ShineRectTransform", &WindowShineAnimation::ShineRectTransform);
    type.member("RotationLoopDuration", &WindowShineAnimation::RotationLoopDuration);
    type.member("RotateRight", &WindowShineAnimation::RotateRight);
}

DESCRIBE(WindowSparkleAnimation, "Rerorod.Windows.Kitchen.WindowSparkleAnimation") {
    type.base<Engine::Component>();
    type.member("SparkleRectTransform", &WindowSparkleAnimation::SparkleRectTransform);
}

void WindowShineAnimation::OnStart() {
    Engine::SceneObject& shine = *ShineRectTransform;
    shine.Transform.Rotation += Runtime::Random::Shared().Range(0, 360);
    // A full relative turn ends where it began, so the loop repeats without a jump, and linear
    // easing keeps the speed even across the seam.
    RotateBy(shine, RotateRight ? -360 : 360, RotationLoopDuration)
        .SetEase(Engine::Ease::Linear)
        .SetLoops(-1);
    // One loop only goes one way, so growing and shrinking back takes 10 seconds.
    ScaleTo(shine, MaxScale, ScaleLoopDuration)
        .SetEase(Engine::Ease::InOutSine)
        .SetLoops(-1, Engine::Loop::BackAndForth);
}

void WindowSparkleAnimation::OnStart() {
    // Zero scale keeps the sparkle unseen until its delay of up to 2 seconds is over.
    SparkleRectTransform->Transform.LocalScale = {};
    ScaleTo(*SparkleRectTransform, MaxScale, ScaleLoopDuration)
        .SetEase(Engine::Ease::InOutSine)
        .SetLoops(-1, Engine::Loop::BackAndForth)
        .SetDelay(Runtime::Random::Shared().Range(0, MaxDelay));
}

}  // namespace Rerorod
