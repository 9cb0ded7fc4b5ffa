/*
 * Turns the safe area of the screen into anchors, which are shares of the parent.
 */
#include "engine/ui/SafeArea.h"

#include "engine/device/Device.h"
#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(SafeArea, "Engine.SafeArea") {
    type.base<Component>();
}

void SafeArea::Fit() {
    const Screen& screen = Device::Shared().Profile.Screen;
    // Avoids a division by zero; the anchors stay as they were.
    if (screen.Width <= 0 || screen.Height <= 0) return;
    const Vector2 share{1 / static_cast<float>(screen.Width), 1 / static_cast<float>(screen.Height)};
    // On a screen 2000 high, a safe area from 100 to 1900 gives anchors of 0.05 and 0.95.
    Owner().Transform.AnchorMin = screen.SafeArea.Min() * share;
    Owner().Transform.AnchorMax = screen.SafeArea.Max() * share;
}

}  // namespace Engine
