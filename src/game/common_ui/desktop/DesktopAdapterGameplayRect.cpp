/*
 * Lays out the play area by switching its anchors and size together; either one alone would give a
 * mixed layout.
 */
#include "game/common_ui/desktop/DesktopAdapterGameplayRect.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(DesktopAdapterGameplayRect, "Rerorod.Kitchen.UI.DesktopAdapter.DesktopAdapterGameplayRect") {
    type.base<BaseDesktopAdapter>();
    type.member("PlayArea", &DesktopAdapterGameplayRect::PlayArea);
    type.member("DesktopPlayAreaSize", &DesktopAdapterGameplayRect::DesktopPlayAreaSize);
}

void DesktopAdapterGameplayRect::ApplyAdapter(bool isMobile) {
    Engine::Transform& area = PlayArea->Transform;
    // Anchors at opposite corners stretch the area with its parent; two equal ones pin it to the
    // centre.
    area.AnchorMin = isMobile ? Engine::Vector2{0, 0} : Engine::Vector2{0.5f, 0.5f};
    area.AnchorMax = isMobile ? Engine::Vector2{1, 1} : Engine::Vector2{0.5f, 0.5f};
    // Between stretched anchors, zero means no difference from the parent's size.
    area.SizeDelta = isMobile ? Engine::Vector2{} : DesktopPlayAreaSize;
}

}  // namespace Rerorod
