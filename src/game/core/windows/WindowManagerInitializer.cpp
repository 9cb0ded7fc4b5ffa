#include "game/core/windows/WindowManagerInitializer.h"

#include "game/core/windows/WindowCache.h"
#include "game/core/windows/WindowCanvas.h"
#include "game/core/windows/WindowContentLoader.h"
#include "game/core/windows/WindowManager.h"

namespace Rerorod {

std::unique_ptr<WindowManager> WindowManagerInitializer::CreateManager(QL::IBundlesLoader& bundlesLoader) {
    const Engine::Ref<WindowCanvas> canvas = WindowCanvas::Create();
    const auto cache = std::make_shared<WindowCache>(canvas);
    const auto loader =
        std::make_shared<WindowContentLoader>(bundlesLoader, WindowContentSetup::OfDescribedWindows(), cache);
    return std::make_unique<WindowManager>(loader, cache, canvas);
}

}  // namespace Rerorod
