/*
 * Passes one choice of layout on to a list of adapters, which may themselves be groups, so a
 * single call can reach a whole tree. The choice comes from the platform detector at run time or
 * from IsMobile in a preview.
 */
#include "game/common_ui/desktop/DesktopAdapterGroup.h"

#include "engine/objects/SceneObject.h"
#include "ql/core/PlatformDetector.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseDesktopAdapter, "Rerorod.Kitchen.UI.DesktopAdapter.BaseDesktopAdapter") {
    type.base<Engine::Component>();
}

DESCRIBE(DesktopAdapterGroup, "Rerorod.Kitchen.UI.DesktopAdapter.DesktopAdapterGroup") {
    type.base<BaseDesktopAdapter>();
    type.member("SubAdapters", &DesktopAdapterGroup::SubAdapters);
    type.member("IsMobile", &DesktopAdapterGroup::IsMobile);
}

DESCRIBE(DesktopAdapterAutoStarter, "Rerorod.Kitchen.UI.DesktopAdapter.DesktopAdapterAutoStarter") {
    type.base<Engine::Component>();
    type.member("DesktopAdapterGroup", &DesktopAdapterAutoStarter::DesktopAdapterGroup);
}

void DesktopAdapterGroup::ApplyAdapter(bool isMobile) {
    // Adapters run in list order, so of two that set the same value the later one wins.
    for (const auto& adapter : SubAdapters) adapter->ApplyAdapter(isMobile);
}

void DesktopAdapterGroup::ApplyOnCurrentPlatform() {
    ApplyAdapter(QL::PlatformDetector::IsMobileRuntimePlatform());
}

void DesktopAdapterGroup::FindAllSubAdapters() {
    SubAdapters = Owner().GetComponentsInChildren<BaseDesktopAdapter>(Engine::Inactive::Include);
    // The search can return the group itself, and a group in its own list would call itself
    // without end.
    std::erase(SubAdapters, this);
}

}  // namespace Rerorod
