#include "game/core/windows/WindowContentLoader.h"

#include "engine/bundles/Bundle.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/state/PauseController.h"
#include "game/core/windows/WindowBundleResolver.h"
#include "game/core/windows/WindowCache.h"
#include "ql/bundles/BundleExceptions.h"
#include "ql/bundles/IBundlesLoader.h"
#include "ql/log/Log.h"

namespace Rerorod {

WindowContentLoader::WindowContentLoader(QL::IBundlesLoader& bundlesLoader, WindowContentSetup setup,
                                         std::shared_ptr<WindowCache> cache)
    : _bundlesLoader(bundlesLoader), _setup(std::move(setup)), _cache(std::move(cache)) {}

bool WindowContentLoader::IsEmbedded(const Runtime::TypeInfo& type) const {
    const ContentInfo* info = _setup.Windows.Find(&type);
    return info && info->Type == WindowContentType::Embedded;
}

bool WindowContentLoader::IsWindowBundleDownloaded(const Runtime::TypeInfo& type) const {
    const ContentInfo* info = _setup.Windows.Find(&type);
    return info && _bundlesLoader.IsBundleDownloaded(WindowBundleResolver::GetBundleName(info->Type));
}

Engine::Promise<std::shared_ptr<Engine::Bundle>> WindowContentLoader::DownloadBundleForWindow(
    const Runtime::TypeInfo& type) {
    if (const ContentInfo* info = _setup.Windows.Find(&type))
        return _bundlesLoader.DownloadBundle(WindowBundleResolver::GetBundleName(info->Type));
    return Engine::Promise<std::shared_ptr<Engine::Bundle>>::Rejected(
        Runtime::ExceptionPtr::Make<QL::BundleNotFoundException>(Runtime::Format(
            "WindowContentLoader.DownloadBundleForWindow:Cannot find window info for type {0}",
            type.FullName())));
}

Engine::Task<WindowContentLoader::Model> WindowContentLoader::LoadWindowFromBundle(
    const Runtime::TypeInfo* type) {
    const ContentInfo* info = _setup.Windows.Find(type);
    if (!info) {
        throw ContentNotFoundException("WindowContentSetup does not contain setup for type '" +
                                           type->ShortName() + "'. See WindowManagerInitializer",
                                       type->ShortName());
    }
    const std::string bundleName = WindowBundleResolver::GetBundleName(info->Type);
    const auto download = _bundlesLoader.DownloadBundle(bundleName);
    std::shared_ptr<Engine::Bundle> bundle;
    try {
        bundle = co_await download;
    } catch (const Runtime::Exception&) {
        throw BundleNotReadyException(bundleName, Runtime::ExceptionPtr::Current());
    }
    _openBundles.Set(bundleName, bundle);
    co_return bundle->Template(info->Identifier);
}

void WindowContentLoader::PreloadToCache() {
    if (!_preloadingTypes.IsEmpty()) return;
    for (const auto& [type, info] : _setup.Windows) {
        if (info.IsCached && !_cache->Contains(*type) && IsWindowBundleDownloaded(*type))
            Preload(type).Forget();
    }
}

Engine::Task<> WindowContentLoader::Preload(const Runtime::TypeInfo* type) {
    _preloadingTypes.Add(type);
    try {
        const Model model = co_await LoadWindowFromBundle(type);
        _cache->Save(*type, model);
    } catch (...) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Window,
                                  "WindowContentLoader.PreloadWindowsFromBundles({0}): {1}", type->FullName(),
                                  Runtime::ExceptionPtr::Current()->ToString());
    }
    _preloadingTypes.Remove(type);
}

void WindowContentLoader::PauseForLoading() {
    _isWindowLoading = true;
    if (PauseController* pause = PauseController::Instance()) pause->PauseBy(this);
}

void WindowContentLoader::UnPause() {
    _isWindowLoading = false;
    if (PauseController* pause = PauseController::Instance()) pause->UnpauseBy(this);
}

}  // namespace Rerorod
