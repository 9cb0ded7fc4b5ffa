#pragma once

#include "engine/math/Rect.h"

namespace Rerorod {

/// The screen and the part of it that no notch covers, in pixels, for those who keep their distance from the
/// edge. An object that is to fill the safe part has an Engine::SafeArea.
struct SafeRectangle {
    static Engine::Rect FullScreen();
    static Engine::Rect SafeScreen();

    /// Where the safe area begins and ends, as shares of the screen.
    static Engine::Vector2 GetMinAnchor(const Engine::Rect& screen, const Engine::Rect& safeArea);
    static Engine::Vector2 GetMaxAnchor(const Engine::Rect& screen, const Engine::Rect& safeArea);
};

}  // namespace Rerorod
