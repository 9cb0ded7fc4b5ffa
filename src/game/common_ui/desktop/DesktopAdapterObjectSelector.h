#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "game/common_ui/desktop/BaseDesktopAdapter.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

struct ObjectSelectorEntry {
    bool IsMobile = false;
    std::vector<Engine::Ref<Engine::SceneObject>> Objects;
};

/// Shows the objects of the platform's first entry and hides all others; without such an entry nothing
/// changes.
class DesktopAdapterObjectSelector : public BaseDesktopAdapter {
public:
    std::vector<ObjectSelectorEntry> SelectorEntries;

    void ApplyAdapter(bool isMobile) override;
};

}  // namespace Rerorod
