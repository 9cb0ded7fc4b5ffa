#pragma once

#include <cstdint>

#include "engine/math/Vector.h"

namespace Rerorod {

/// A step of an animation as designers time it: from one frame to another, on the way to a value.
template <class T>
class BaseAnimationFramesInfo {
public:
    int32_t StartFrame = 0;
    int32_t EndFrame = 0;
    T EndValue{};

    float Fps() const { return _fps; }
    /// A rate at which nothing moves is ignored.
    void SetFps(float fps) {
        if (fps > 0) _fps = fps;
    }

    /// In seconds.
    float StartDelay() const { return static_cast<float>(StartFrame) / _fps; }
    float Duration() const { return static_cast<float>(EndFrame - StartFrame) / _fps; }

private:
    float _fps = 30;
};

class FloatAnimationFrames : public BaseAnimationFramesInfo<float> {};
class Vector3AnimationFrames : public BaseAnimationFramesInfo<Engine::Vector3> {};

}  // namespace Rerorod
