#pragma once

#include "engine/ui/Camera.h"
#include "ql/core/EventBus.h"
#include "ql/core/SingleBehaviour.h"

namespace Rerorod {

/// Keeps an eye on the camera through which the player sees the world, for those who have to adapt to it.
class CameraUtility : public QL::SingleBehaviour<CameraUtility> {
public:
    /// Another camera was looked for, because the last one is gone. Empty while there is none.
    QL::EventBus<Engine::Ref<Engine::Camera>> OnCameraChanged;
    /// The camera moved, or shows more or less than before.
    QL::EventBus<> OnCameraParamsChanged;

    /// Empty when the scene has none.
    Engine::Ref<Engine::Camera> Camera();

    void OnFrame() override;

private:
    Engine::Ref<Engine::Camera> _camera;
    float _cameraSize = 0;
    float _cameraAspect = 0;
    Engine::Vector3 _cameraPos;
};

}  // namespace Rerorod
