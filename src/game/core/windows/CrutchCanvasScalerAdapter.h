#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Canvas;
}  // namespace Engine

namespace Rerorod {

/// Keeps a canvas whole on mobile screens of any shape, also when that changes: narrow ones show its full
/// width, wide ones its full height. On a desktop it does nothing.
class CrutchCanvasScalerAdapter : public Engine::Component {
public:
    static constexpr Engine::Vector2 PhoneResolution{1536, 3326};
    static constexpr float RefAspectRatio = PhoneResolution.X / PhoneResolution.Y;

    Engine::Ref<Engine::Canvas> Scaler;

    /// The screen's width by its height.
    static float CurrentAspect();

    void OnCreate() override { UpdateScaler(); }
    void OnFrame() override { UpdateScaler(); }

private:
    void UpdateScaler();

    float _lastAspect = -1;
};

}  // namespace Rerorod
