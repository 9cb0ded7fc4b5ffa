#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/desktop/BaseDesktopAdapter.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

struct StretchedPositionEntry {
    bool IsMobile = false;
    Engine::Vector2 OffsetMin;
    Engine::Vector2 OffsetMax;
};

/// Sets how far a stretched object stays from its anchors.
class StretchedPositionDesktopAdapter : public BaseDesktopAdapter {
public:
    Engine::Ref<Engine::SceneObject> Transform;
    std::vector<StretchedPositionEntry> Entries;

    void ApplyAdapter(bool isMobile) override;
};

}  // namespace Rerorod
