#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/desktop/BaseDesktopAdapter.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// Gives an object another position in the desktop's layout.
class PositionDesktopAdapter : public BaseDesktopAdapter {
public:
    Engine::Ref<Engine::SceneObject> Transform;
    Engine::Vector2 MobilePosition;
    Engine::Vector2 DesktopScalePosition;

    void ApplyAdapter(bool isMobile) override;
};

}  // namespace Rerorod
