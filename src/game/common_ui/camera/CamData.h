#pragma once

#include <string>

namespace Engine {
class Camera;
}

namespace Rerorod {

/// What a camera shows at one moment, in units of the world, against what it would show on a screen of 16:9.
struct CamData {
    static constexpr float DefaultAspect = 1.7777778f;

    explicit CamData(const Engine::Camera& camera);
    std::string ToString() const;

    float CurrentAspect;
    float CameraViewHalfHeight;
    float CameraViewHeight;
    float CameraViewDefaultWidth;
    /// Negative on narrower screens.
    float CameraAdditionalWidth = 0;
};

}  // namespace Rerorod
