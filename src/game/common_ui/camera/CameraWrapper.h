#pragma once

#include "engine/ui/Camera.h"
#include "game/common_ui/BaseWrapper.h"

namespace Rerorod {

/// The base of what drives the camera on its object.
class CameraWrapper : public BaseWrapper<Engine::Camera> {
public:
    Engine::Ref<Engine::Camera> Camera() const { return Value(); }
};

}  // namespace Rerorod
