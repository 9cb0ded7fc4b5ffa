#pragma once

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"

namespace Engine {
class SceneObject;
}

namespace Rerorod {

enum class ScaleFactoryType : int32_t { X, Y, XY };

/// How the blocks of the win window unfold: too far, back too short, and then to rest, in four steps.
struct WinWindowStretchAndReturnEffect {
    Rerorod::ScaleFactoryType ScaleFactoryType = Rerorod::ScaleFactoryType::Y;
    float FromStretchFactor = 0;
    float TargetScaleFactor = 1.25f;
    float MinimumScaleFactor = 0.9f;
    float StepDuration = 0.2f;  // seconds
    Engine::Ease StartEase = Engine::Ease::OutElastic;

    Engine::Sequence GetStretchAnimation(Engine::SceneObject& object,
                                         Engine::Vector3 initialScale = {1, 1, 1}) const;
    Engine::Vector3 GetScale(float scaleFactor) const;
};

}  // namespace Rerorod
