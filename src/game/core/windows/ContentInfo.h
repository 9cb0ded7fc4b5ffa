#pragma once

#include <string>

#include "game/basics/enums/SceneEnums.h"

namespace Rerorod {

/// Where a window's template lies. As a note in the description of a class it makes the class known to the
/// window manager:
///
///     DESCRIBE(WinWindow, "Rerorod.Level.UI.WinWindow") {
///         type.base<BaseWindow>();
///         type.note(ContentInfo{.Type = WindowContentType::Kitchen, .IsCached = true});
///     }
struct ContentInfo {
    WindowContentType Type = WindowContentType::Embedded;
    /// An instance is made in advance, while a scene loads.
    bool IsCached = false;
    /// The template's name in its bundle; that of the class when left out.
    std::string Identifier = {};
};

}  // namespace Rerorod
