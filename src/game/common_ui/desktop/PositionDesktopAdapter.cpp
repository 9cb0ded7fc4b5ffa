/*
 * Moves one object to the anchored position stored for the phone or the desktop layout.
 */
#include "game/common_ui/desktop/PositionDesktopAdapter.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PositionDesktopAdapter, "Rerorod.Kitchen.UI.DesktopAdapter.PositionDesktopAdapter") {
    type.base<BaseDesktopAdapter>();
    type.member("Transform", &PositionDesktopAdapter::Transform);
    type.member("MobilePosition", &PositionDesktopAdapter::MobilePosition);
    type.member("DesktopScalePosition", &PositionDesktopAdapter::DesktopScalePosition);
}

void PositionDesktopAdapter::ApplyAdapter(bool isMobile) {
    // The position is assigned, not added, so switching back and forth returns to the same place.
    // The target is not checked and must be set.
    Transform->Transform.AnchoredPosition = isMobile ? MobilePosition : DesktopScalePosition;
}

}  // namespace Rerorod
