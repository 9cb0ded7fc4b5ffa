#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/desktop/BaseDesktopAdapter.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// Gives an object another scale in the desktop's layout.
class ScaleDesktopAdapter : public BaseDesktopAdapter {
public:
    Engine::Ref<Engine::SceneObject> Transform;
    Engine::Vector3 MobileScale{1, 1, 1};
    Engine::Vector3 DesktopScale{1, 1, 1};

    void ApplyAdapter(bool isMobile) override;
};

}  // namespace Rerorod
