#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"

namespace Rerorod {

/// Keeps the camera on its object from showing more of the world's width than was drawn: on wider screens it
/// leaves black bars at both sides.
class AspectUtility : public Engine::Component {
public:
    /// Width by height of the widest picture.
    float MaxAspectRatio = 2.29f;
    /// Whether everybody hears of it when the picture changes: CameraHasChanged.
    bool FireEvent = false;

    void OnEnable() override { SetCamera(); }
    void OnFrame() override;

private:
    void SetCamera();

    Engine::Vector2 _screenSize;
    bool _cameraHasChanged = false;
};

}  // namespace Rerorod
