#include "ql/bundles/DependentAssetBundleLoader.h"

#include <algorithm>

#include "engine/bundles/Bundle.h"
#include "engine/tasks/Waits.h"
#include "ql/bundles/AssetBundleLoader.h"
#include "ql/bundles/BundleExceptions.h"
#include "ql/core/EnumFactory.h"
#include "ql/docs/XmlExtensions.h"
#include "ql/log/Log.h"

namespace QL {

using Engine::Promise;
using Engine::Task;

Promise<BundleHandle> DependentAssetBundleLoader::DownloadBundle(const std::string& name,
                                                                 DownloadingOpts opts) {
    return LoadBundle(name, opts).Result();
}

Promise<> DependentAssetBundleLoader::DownloadTag(const std::string& tag, DownloadingOpts opts) {
    return LoadTag(tag, opts).Result();
}

Promise<> DependentAssetBundleLoader::DownloadTags(const Names& tags, DownloadingOpts opts) {
    return LoadTags(tags, opts).Result();
}

Task<BundleHandle> DependentAssetBundleLoader::LoadBundle(std::string name, DownloadingOpts opts) {
    const auto download = DownloadDependencyBundles({name}, opts);
    std::vector<BundleHandle> dependencies = co_await download;
    const BundleHandle bundle = co_await _loader->DownloadBundle(name, opts);
    _loader->Holder.SetDependencies(name, std::move(dependencies));
    co_return bundle;
}

Task<> DependentAssetBundleLoader::LoadTag(std::string tag, DownloadingOpts opts) {
    const auto dependencies = DownloadDependencyBundles(GetAllBundles({tag}), opts);
    co_await dependencies;
    co_await _loader->DownloadTag(tag, opts);
}

Task<> DependentAssetBundleLoader::LoadTags(Names tags, DownloadingOpts opts) {
    const auto dependencies = DownloadDependencyBundles(GetAllBundles(tags), opts);
    co_await dependencies;
    co_await _loader->DownloadTags(tags, opts);
}

/// A bundle fits only what it was made with. So when one that it needs has to come from the program, because
/// the CDN cannot deliver it, the bundle itself comes from there too, and needs what the program's copy
/// needs.
Task<std::vector<BundleHandle>> DependentAssetBundleLoader::DownloadDependencyBundles(Names names,
                                                                                      DownloadingOpts opts) {
    for (const std::string& name : names) {
        if (_known.Contains(name)) continue;
        const Dependencies manifest = co_await Manifest();
        _known.Set(name, manifest.Get(name));
    }
    while (true) {
        std::vector<Promise<BundleHandle>> downloads;
        std::vector<Promise<>> arrivals;
        for (const std::string& name : GetAllDependencies(names)) {
            downloads.push_back(_loader->DownloadBundle(name, opts));
            arrivals.push_back(Engine::Outcome(downloads.back()));
        }
        try {
            co_await Engine::WhenAll(arrivals);
        } catch (const Runtime::Exception&) {
            if (TakeFromProgram(names)) continue;
            throw;
        }
        std::vector<BundleHandle> bundles;
        for (const Promise<BundleHandle>& download : downloads) bundles.push_back(download.Value());
        TakeFromProgram(NamesWithOldDependencies(names));
        co_return bundles;
    }
}

bool DependentAssetBundleLoader::TakeFromProgram(const Names& names) {
    bool isAnyTaken = false;
    for (const std::string& name : names) {
        if (!_loader->TakeFromProgram(name)) continue;
        isAnyTaken = true;
        std::erase_if(_known[name],
                      [this](const std::string& needed) { return !_loader->IsInProgram(needed); });
    }
    return isAnyTaken;
}

IBundlesLoader::Names DependentAssetBundleLoader::NamesWithOldDependencies(Names names) const {
    if (_loader->IsTakenFromProgram(ConvertToString(BundlesType()))) return names;
    std::erase_if(names, [this](const std::string& name) {
        return std::ranges::none_of(_known.Get(name), [this](const std::string& needed) {
            return _loader->IsTakenFromProgram(needed);
        });
    });
    return names;
}

Promise<DependentAssetBundleLoader::Dependencies> DependentAssetBundleLoader::Manifest() {
    const std::string name = ConvertToString(BundlesType());
    const Promise<Dependencies>* known = _manifests.Find(name);
    if (known && !known->IsRejected()) return *known;
    const Promise<Dependencies> manifest = DownloadManifest(name).Result();
    manifest.Catch(&Log::TracePromiseException);
    return _manifests.Set(name, manifest);
}

Task<DependentAssetBundleLoader::Dependencies> DependentAssetBundleLoader::DownloadManifest(
    std::string name) {
    constexpr const char* asset = "AssetBundleManifest";
    constexpr DownloadingOpts background{.BackgroundOpt = true};
    const BundleHandle bundle = co_await _loader->DownloadBundle(name, background);
    const std::optional<std::string> text = bundle->Files().Text(asset);
    if (!text) throw AssetNotFoundException(name, asset);

    const Engine::XmlDocument document = Engine::XmlDocument::Parse(*text);
    Dependencies dependencies;
    for (const Engine::XmlNode& node : document.Root().Children("bundle"))
        dependencies.Set(GetNotEmptyStringAttr(node, "name"), LoadNodeList(node, "needs", "name"));
    co_return dependencies;
}

IBundlesLoader::Names DependentAssetBundleLoader::GetAllBundles(const Names& tags) const {
    Names names;
    for (const std::string& tag : tags)
        std::ranges::copy(_loader->InfoProvider->GetBundlesForTag(tag), std::back_inserter(names));
    return names;
}

IBundlesLoader::Names DependentAssetBundleLoader::GetAllDependencies(const Names& names) const {
    Names dependencies;
    for (const std::string& name : names)
        std::ranges::copy(_known.Get(name), std::back_inserter(dependencies));
    return dependencies;
}

bool DependentAssetBundleLoader::AreDependenciesDownloaded(const Names& names) const {
    return std::ranges::all_of(GetAllDependencies(names),
                               [this](const std::string& name) { return _loader->IsBundleDownloaded(name); });
}

bool DependentAssetBundleLoader::IsAnyDependencyDownloading(const Names& names) const {
    return std::ranges::any_of(GetAllDependencies(names), [this](const std::string& name) {
        return _loader->IsBundleCurrentDownloading(name);
    });
}

bool DependentAssetBundleLoader::IsBundleDownloaded(const std::string& name) const {
    return _loader->IsBundleDownloaded(name) && AreDependenciesDownloaded({name});
}

bool DependentAssetBundleLoader::IsTagDownloaded(const std::string& tag) const {
    return _loader->IsTagDownloaded(tag) && AreDependenciesDownloaded(GetAllBundles({tag}));
}

bool DependentAssetBundleLoader::IsBundleCurrentDownloading(const std::string& name) const {
    return _loader->IsBundleCurrentDownloading(name) || IsAnyDependencyDownloading({name});
}

bool DependentAssetBundleLoader::IsTagCurrentDownloading(const std::string& tag) const {
    return _loader->IsTagCurrentDownloading(tag) || IsAnyDependencyDownloading(GetAllBundles({tag}));
}

uint64_t DependentAssetBundleLoader::GetBundleSize(const std::string& name, bool onlyNonDownloaded) const {
    return _loader->GetBundleSize(name, onlyNonDownloaded) +
           _loader->GetBundlesSize(GetAllDependencies({name}), onlyNonDownloaded);
}

uint64_t DependentAssetBundleLoader::GetTagSize(const std::string& tag, bool onlyNonDownloaded) const {
    return GetBundlesSize(GetAllBundles({tag}), onlyNonDownloaded);
}

void DependentAssetBundleLoader::UnloadBundle(const std::string& name) {
    _loader->UnloadBundle(name);
}

void DependentAssetBundleLoader::UnloadBundles() {
    _loader->UnloadBundles();
}

void DependentAssetBundleLoader::CancelDownloads() {
    _loader->CancelDownloads();
}

int32_t DependentAssetBundleLoader::GetDownloadingBundleCount(bool onlyForeground) const {
    return _loader->GetDownloadingBundleCount(onlyForeground);
}

int32_t DependentAssetBundleLoader::GetDownloadingTagCount(bool onlyForeground) const {
    return _loader->GetDownloadingTagCount(onlyForeground);
}

Promise<> DependentAssetBundleLoader::WaitBundlesInfo() {
    return _loader->WaitBundlesInfo();
}

void DependentAssetBundleLoader::MarkBundlesInfoExpired() {
    _loader->MarkBundlesInfoExpired();
    // New versions may need other bundles. Those that are open stay as they are, with what they need.
    for (const auto& [name, manifest] : _manifests) _loader->UnloadBundle(name);
    _manifests.Clear();
}

BundlesType DependentAssetBundleLoader::BundlesType() const {
    return _loader->BundlesType();
}

void DependentAssetBundleLoader::SetBundlesType(QL::BundlesType type) {
    _loader->SetBundlesType(type);
}

}  // namespace QL
