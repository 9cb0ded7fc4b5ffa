#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Rerorod {

/// Makes its object swell and shrink, so that the player looks there.
class PulsingObjectWrapper : public Engine::Component {
public:
    float ScaleFactor = 1.5f;
    float Duration = 1;  // seconds for each pulse

    /// One that pulses already goes on as it does.
    void StartAnimation();
    void StartAnimation(float duration);
    /// The object has its own size again.
    void StopAnimation();

    void OnCreate() override;
    void OnDestroy() override { StopAnimation(); }

private:
    Engine::Tween _pulse;
    Engine::Vector3 _originalScale;
};

}  // namespace Rerorod
