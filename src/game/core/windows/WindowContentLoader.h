#pragma once

#include <memory>
#include <string>

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Task.h"
#include "game/core/windows/WindowContentSetup.h"
#include "runtime/OrderedSet.h"

namespace Engine {
class Bundle;
}
namespace QL {
class IBundlesLoader;
}

namespace Rerorod {

class WindowCache;

struct BundleNotReadyException : Runtime::Exception {
    BundleNotReadyException(const std::string& bundleName, Runtime::ExceptionPtr cause)
        : Exception("The bundle '" + bundleName + "' is not downloaded", std::move(cause)),
          BundleName(bundleName) {}
    std::string BundleName;
};

struct ContentNotFoundException : Runtime::Exception {
    ContentNotFoundException(std::string message, std::string contentName)
        : Exception(std::move(message)), ContentName(std::move(contentName)) {}
    std::string ContentName;
};

/// Takes the templates of windows from their bundles, which it then keeps open. The start and the scene loads
/// bring those to the device; only a newer version may still have to come.
class WindowContentLoader {
public:
    using Model = Engine::Ref<Engine::SceneObject>;

    WindowContentLoader(QL::IBundlesLoader& bundlesLoader, WindowContentSetup setup,
                        std::shared_ptr<WindowCache> cache);

    bool IsEmbedded(const Runtime::TypeInfo& type) const;
    bool IsWindowBundleDownloaded(const Runtime::TypeInfo& type) const;
    Engine::Promise<std::shared_ptr<Engine::Bundle>> DownloadBundleForWindow(const Runtime::TypeInfo& type);
    /// Empty when the bundle lacks it. Fails for an unknown class, and for a bundle that cannot be had.
    Engine::Task<Model> LoadWindowFromBundle(const Runtime::TypeInfo* type);
    /// Has the cache make the instances that it should hold in advance.
    void PreloadToCache();

    /// The game stands still while the player waits for a window.
    void PauseForLoading();
    void UnPause();
    bool IsWindowLoading() const { return _isWindowLoading; }

private:
    Engine::Task<> Preload(const Runtime::TypeInfo* type);

    QL::IBundlesLoader& _bundlesLoader;
    const WindowContentSetup _setup;
    const std::shared_ptr<WindowCache> _cache;
    Runtime::OrderedMap<std::string, std::shared_ptr<Engine::Bundle>> _openBundles;
    Runtime::OrderedSet<const Runtime::TypeInfo*> _preloadingTypes;
    bool _isWindowLoading = false;
};

}  // namespace Rerorod
