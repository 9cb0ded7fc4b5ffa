/*
 * Swells an object and lets it shrink again without end, starting from the scale it had when it
 * was created. Starting and stopping both ask first whether the pulse is active, so either may be
 * called twice.
 */
#include "game/common_ui/PulsingObjectWrapper.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"

namespace Rerorod {

DESCRIBE(PulsingObjectWrapper, "Rerorod.Utils.ComponentWrappers.PulsingObjectWrapper") {
    type.base<Engine::Component>();
    type.member("ScaleFactor", &PulsingObjectWrapper::ScaleFactor);
    type.member("Duration", &PulsingObjectWrapper::Duration);
}

void PulsingObjectWrapper::OnCreate() {
    _originalScale = Owner().Transform.LocalScale;
}

void PulsingObjectWrapper::StartAnimation(float duration) {
    Duration = duration;
    StartAnimation();
}

void PulsingObjectWrapper::StartAnimation() {
    // The overload with a duration stores it even when this returns, so it counts from the next
    // start.
    if (_pulse.IsActive()) return;
    // Duration covers the way there and back: 1 second gives 0.5 for growing to 1.5 times the size
    // and 0.5 for shrinking.
    _pulse = Engine::ScaleTo(Owner(), _originalScale * ScaleFactor, Duration / 2)
                 .SetEase(Engine::Ease::InQuad)
                 .SetLoops(-1, Engine::Loop::BackAndForth);
}

void PulsingObjectWrapper::StopAnimation() {
    if (!_pulse.IsActive()) return;
    _pulse.Kill();
    Owner().Transform.LocalScale = _originalScale;
}

}  // namespace Rerorod
