#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/tasks/Promise.h"
#include "runtime/OrderedMap.h"

namespace Engine {
class Bundle;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// Keeps the asset bundles that one part of the game works with. Each is brought to the device once, however
/// many ask for it at the same time, and stays open as long as the manager lives: what it holds can be found
/// by name, through Assets and Templates. A bundle that could not be had is logged once and counts as none;
/// whoever asks for it later starts a new attempt.
class BundleDownloadManager {
public:
    using Bundle = std::shared_ptr<Engine::Bundle>;
    /// Brings a bundle to the device, if need be, and opens it. It ends in a later frame.
    using Downloader = std::function<Engine::Promise<Bundle>(const std::string& name)>;

    /// The usual Downloader, which asks the game's loader of bundles.
    static Engine::Promise<Bundle> Download(const std::string& name);
    explicit BundleDownloadManager(Downloader download = &Download);

    /// Null for an empty name and for a bundle that could not be had; it never fails.
    Engine::Promise<Bundle> GetOrDownloadBundle(const std::string& name) const;
    /// Ends when all bundles are there or have failed.
    Engine::Promise<> DownloadBundles(const std::vector<std::string>& names) const;
    /// The bundle's template of that name, to be copied or read; empty when there is none.
    Engine::Promise<Engine::Ref<Engine::SceneObject>> LoadAssetFromBundleAsync(
        const std::string& bundleName, const std::string& assetName) const;

    /// The template of that name; empty when there is none, or the bundle is null.
    static Engine::Ref<Engine::SceneObject> TryGetAssetFromBundle(const Bundle& bundle,
                                                                  const std::string& assetName);
    /// All templates of the bundles. Fails when a bundle could not be had.
    Engine::Promise<std::vector<Engine::Ref<Engine::SceneObject>>> GetAllAssetsFromBundles(
        const std::vector<std::string>& bundleNames) const;

    bool IsBundleDownloaded(const std::string& name) const { return TryGetDownloadedBundle(name) != nullptr; }
    /// Null for a bundle that is not here, or not yet.
    Bundle TryGetDownloadedBundle(const std::string& name) const;
    /// Forgets all bundles; those that nobody else uses are closed.
    void ClearDownloadedBundles() { _bundles = std::make_shared<Bundles>(); }

private:
    using Bundles = Runtime::OrderedMap<std::string, Engine::Promise<Bundle>>;

    Downloader _download;
    /// On their way, or here. Downloads may outlast the manager.
    std::shared_ptr<Bundles> _bundles = std::make_shared<Bundles>();
};

}  // namespace Rerorod
