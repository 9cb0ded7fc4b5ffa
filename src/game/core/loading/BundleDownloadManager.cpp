/*
 * Shares one promise per bundle name among all who ask, and builds the loading of single assets
 * and of whole groups on it. A failed download is turned into a null bundle, so most callers only
 * check for null; GetAllAssetsFromBundles turns that null back into a failure. The map of promises
 * is held jointly with the running downloads.
 */
#include "game/core/loading/BundleDownloadManager.h"

#include "engine/bundles/Bundle.h"
#include "engine/tasks/Waits.h"
#include "game/core/context/OrvantaContext.h"
#include "ql/bundles/IBundlesLoader.h"
#include "ql/core/SafeCallWrapper.h"
#include "ql/log/Log.h"

namespace Rerorod {

using Engine::Promise;
using Asset = Engine::Ref<Engine::SceneObject>;
using Bundle = BundleDownloadManager::Bundle;

Promise<Bundle> BundleDownloadManager::Download(const std::string& name) {
    return OrvantaContext::Instance().BundlesLoader->DownloadBundle(name);
}

BundleDownloadManager::BundleDownloadManager(Downloader download) : _download(std::move(download)) {}

Promise<Bundle> BundleDownloadManager::GetOrDownloadBundle(const std::string& name) const {
    if (name.empty()) return Promise<Bundle>::Resolved(nullptr);
    if (const Promise<Bundle>* known = _bundles->Find(name)) return *known;

    // Entered before the download starts, so that a second request for the name meanwhile gets
    // this promise instead of starting another download.
    const Promise<Bundle> result = _bundles->Add(name, Promise<Bundle>());
    // The callback holds the map itself and not the manager, which may be gone by then. After
    // ClearDownloadedBundles it still works on the old map and cannot disturb a newer entry.
    _download(name).Always([=, bundles = _bundles](const Promise<Bundle>& download) {
        if (download.IsRejected()) {
            QL::Log::TraceException(download.Error(), true);
            // Removed before the result is resolved, so whoever reacts to the null by asking again
            // starts a new attempt.
            bundles->Remove(name);
        }
        result.Resolve(download.IsResolved() ? download.Value() : nullptr);
    });
    return result;
}

Bundle BundleDownloadManager::TryGetDownloadedBundle(const std::string& name) const {
    const Promise<Bundle>* known = _bundles->Find(name);
    // A promise still pending counts as no bundle; this never waits or starts a download.
    return known && known->IsResolved() ? known->Value() : nullptr;
}

Promise<> BundleDownloadManager::DownloadBundles(const std::vector<std::string>& names) const {
    std::vector<Promise<>> downloads;
    for (const std::string& name : names) downloads.push_back(Engine::Outcome(GetOrDownloadBundle(name)));
    return Engine::WhenAll(std::move(downloads));
}

Promise<Asset> BundleDownloadManager::LoadAssetFromBundleAsync(const std::string& bundleName,
                                                               const std::string& assetName) const {
    const Promise<Asset> result;
    // Needs no branch for failure, because a failed download arrives here as a null bundle and
    // yields an empty asset.
    GetOrDownloadBundle(bundleName).Then([=](const Bundle& bundle) {
        result.Resolve(TryGetAssetFromBundle(bundle, assetName));
    });
    return result;
}

Asset BundleDownloadManager::TryGetAssetFromBundle(const Bundle& bundle, const std::string& assetName) {
    const auto load = [&]() -> Asset {
        // The name is looked up among the files first, so a missing asset gives an empty result
        // without asking for its template.
        if (!bundle || !bundle->Files().Contains(assetName)) return nullptr;
        return bundle->Template(assetName);
    };
    return QL::SafeCallWrapper::Call(load, "TryGetAssetFromBundle").ValueOrDefault();
}

Promise<std::vector<Asset>> BundleDownloadManager::GetAllAssetsFromBundles(
    const std::vector<std::string>& bundleNames) const {
    // Both lists are filled in step: the arrivals are only waited for, while the bundles keep the
    // values to be read afterwards.
    std::vector<Promise<Bundle>> bundles;
    std::vector<Promise<>> arrivals;
    for (const std::string& name : bundleNames) {
        bundles.push_back(GetOrDownloadBundle(name));
        arrivals.push_back(Engine::Outcome(bundles.back()));
    }
    const Promise<std::vector<Asset>> result;
    const Promise<> loaded = Engine::WhenAll(std::move(arrivals)).Then([=] {
        std::vector<Asset> assets;
        for (const Promise<Bundle>& bundle : bundles) {
            if (!bundle.Value()) {
                // Ends the whole request: the templates gathered so far are dropped, and the Catch
                // below passes the exception to the caller.
                throw Runtime::NullReferenceException("GetAllAssetsFromBundle: bundle wrapper is null");
            }
            for (const std::string& name : Engine::TemplatesAmong(bundle.Value()->Files())) {
                // Assets follow the order of the names given, and a bundle named twice contributes
                // its templates twice.
                assets.push_back(bundle.Value()->Template(name));
            }
        }
        result.Resolve(std::move(assets));
    });
    loaded.Catch([=](const Runtime::ExceptionPtr& exception) { result.Reject(exception); });
    return result;
}

}  // namespace Rerorod
