#pragma once

#include <memory>

namespace QL {
class IBundlesLoader;
}

namespace Rerorod {

class WindowManager;

/// Builds the window manager with all that it stands on: the list of windows, their canvas, cache and loader.
struct WindowManagerInitializer {
    static std::unique_ptr<WindowManager> CreateManager(QL::IBundlesLoader& bundlesLoader);
};

}  // namespace Rerorod
