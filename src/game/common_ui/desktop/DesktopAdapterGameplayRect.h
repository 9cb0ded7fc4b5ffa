#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/desktop/BaseDesktopAdapter.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// The play area fills a phone, and has a size of its own in the middle of a desktop.
class DesktopAdapterGameplayRect : public BaseDesktopAdapter {
public:
    Engine::Ref<Engine::SceneObject> PlayArea;
    Engine::Vector2 DesktopPlayAreaSize;

    void ApplyAdapter(bool isMobile) override;
};

}  // namespace Rerorod
