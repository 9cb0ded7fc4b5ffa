#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

/// Rays behind something that was won: they turn and swell without end.
class WindowShineAnimation : public Engine::Component {
public:
    static constexpr float MaxScale = 1.1f;
    static constexpr float ScaleLoopDuration = 5;  // seconds

    Engine::Ref<Engine::SceneObject> ShineRectTransform;
    float RotationLoopDuration = 10;
    bool RotateRight = false;

    void OnStart() override;
};

/// A spark that comes and goes without end, out of step with its neighbours.
class WindowSparkleAnimation : public Engine::Component {
public:
    static constexpr float MaxScale = 1;
    // Seconds
    static constexpr float ScaleLoopDuration = 2;
    static constexpr float MaxDelay = 2;

    Engine::Ref<Engine::SceneObject> SparkleRectTransform;

    void OnStart() override;
};

}  // namespace Rerorod
