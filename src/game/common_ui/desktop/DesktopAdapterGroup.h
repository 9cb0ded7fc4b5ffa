#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/desktop/BaseDesktopAdapter.h"

namespace Rerorod {

/// Applies many adapters as one. A scene's starter applies the outermost group when the scene begins.
class DesktopAdapterGroup : public BaseDesktopAdapter {
public:
    std::vector<Engine::Ref<BaseDesktopAdapter>> SubAdapters;
    /// The layout that a preview shows.
    bool IsMobile = false;

    void ApplyAdapter(bool isMobile) override;
    void ApplyOnCurrentPlatform();

    // For those who make scenes
    /// Lists all adapters below the group, hidden ones included.
    void FindAllSubAdapters();
    void ActivateSelectedView() { ApplyAdapter(IsMobile); }
};

/// Applies a group that no starter knows of.
class DesktopAdapterAutoStarter : public Engine::Component {
public:
    Engine::Ref<Rerorod::DesktopAdapterGroup> DesktopAdapterGroup;

    void OnCreate() override { DesktopAdapterGroup->ApplyOnCurrentPlatform(); }
};

}  // namespace Rerorod
