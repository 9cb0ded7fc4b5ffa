/*
 * Finds the main camera when needed, compares its view and place with saved values each frame, and
 * fires an event when they differ.
 */
#include "game/common_ui/camera/CameraUtility.h"

#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(CameraUtility, "QL.Utils.CameraUtility") {
    type.base<Engine::Component>();
}

Engine::Ref<Engine::Camera> CameraUtility::Camera() {
    if (!_camera) {
        _camera = Engine::Camera::Main();
        // While no camera exists, each call searches and fires again with an empty reference.
        OnCameraChanged.Fire(_camera);
    }
    return _camera;
}

void CameraUtility::OnFrame() {
    if (!Camera()) return;
    const float size = _camera->OrthographicSize, aspect = _camera->Aspect();
    const Engine::Vector3 position = _camera->Owner().Transform.GetPosition();
    // Saved values change only when the event fires, so tiny changes add up until they count.
    if (Runtime::Approximately(size, _cameraSize) && Runtime::Approximately(aspect, _cameraAspect) &&
        position == _cameraPos) {
        return;
    }
    _cameraSize = size;
    _cameraAspect = aspect;
    _cameraPos = position;
    OnCameraParamsChanged.Fire();
}

}  // namespace Rerorod
