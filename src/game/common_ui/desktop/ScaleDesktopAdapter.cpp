/*
 * Gives one object the scale stored for the phone or the desktop layout.
 */
#include "game/common_ui/desktop/ScaleDesktopAdapter.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ScaleDesktopAdapter, "Rerorod.Kitchen.UI.DesktopAdapter.ScaleDesktopAdapter") {
    type.base<BaseDesktopAdapter>();
    type.member("Transform", &ScaleDesktopAdapter::Transform);
    type.member("MobileScale", &ScaleDesktopAdapter::MobileScale);
    type.member("DesktopScale", &ScaleDesktopAdapter::DesktopScale);
}

void ScaleDesktopAdapter::ApplyAdapter(bool isMobile) {
    // Overwrites any scale the object had. Both values default to 1, so an adapter left unset
    // brings the object to its natural size.
    Transform->Transform.LocalScale = isMobile ? MobileScale : DesktopScale;
}

}  // namespace Rerorod
