/*
 * Reads the screen and its safe area from the shared device profile and turns the area into
 * anchors. On a screen 2000 high, an area from 100 to 1900 gives 0.05 and 0.95; neither side of
 * the screen may be 0.
 */
#include "game/common_ui/SafeRectangle.h"

#include "engine/device/Device.h"

namespace Rerorod {

using Engine::Rect;
using Engine::Vector2;

Rect SafeRectangle::FullScreen() {
    const Engine::Screen& screen = Engine::Device::Shared().Profile.Screen;
    return {0, 0, static_cast<float>(screen.Width), static_cast<float>(screen.Height)};
}

Rect SafeRectangle::SafeScreen() {
    return Engine::Device::Shared().Profile.Screen.SafeArea;
}

Vector2 SafeRectangle::GetMinAnchor(const Rect& screen, const Rect& safeArea) {
    return {safeArea.X / screen.Width, safeArea.Y / screen.Height};
}

Vector2 SafeRectangle::GetMaxAnchor(const Rect& screen, const Rect& safeArea) {
    return {safeArea.XMax() / screen.Width, safeArea.YMax() / screen.Height};
}

}  // namespace Rerorod
