#pragma once

#include "engine/tasks/Task.h"
#include "ql/bundles/IBundlesLoader.h"
#include "runtime/OrderedMap.h"

namespace QL {

class AssetBundleLoader;

/// The loader that the game uses: before a bundle it loads those that the bundle needs, and counts them in
/// all its answers. Which those are stands in "AssetBundleManifest", in the bundle that is named after the
/// quality, "HD"; until a bundle was first asked for, it seems to need none. Must be held by a
/// std::shared_ptr.
class DependentAssetBundleLoader : public IBundlesLoader,
                                   public std::enable_shared_from_this<DependentAssetBundleLoader> {
public:
    explicit DependentAssetBundleLoader(std::shared_ptr<AssetBundleLoader> loader)
        : _loader(std::move(loader)) {}

    Engine::Promise<BundleHandle> DownloadBundle(const std::string& name, DownloadingOpts opts = {}) override;
    Engine::Promise<> DownloadTag(const std::string& tag, DownloadingOpts opts = {}) override;
    Engine::Promise<> DownloadTags(const Names& tags, DownloadingOpts opts = {}) override;
    /// What it needs stays.
    void UnloadBundle(const std::string& name) override;
    void UnloadBundles() override;
    void CancelDownloads() override;

    bool IsBundleDownloaded(const std::string& name) const override;
    bool IsTagDownloaded(const std::string& tag) const override;
    bool IsBundleCurrentDownloading(const std::string& name) const override;
    bool IsTagCurrentDownloading(const std::string& tag) const override;
    int32_t GetDownloadingBundleCount(bool onlyForeground) const override;
    int32_t GetDownloadingTagCount(bool onlyForeground) const override;

    /// A bundle that is needed twice counts twice.
    uint64_t GetBundleSize(const std::string& name, bool onlyNonDownloaded) const override;
    uint64_t GetTagSize(const std::string& tag, bool onlyNonDownloaded) const override;
    Engine::Promise<> WaitBundlesInfo() override;
    void MarkBundlesInfoExpired() override;

    QL::BundlesType BundlesType() const override;
    void SetBundlesType(QL::BundlesType type) override;

private:
    /// All that each bundle needs, directly or not.
    using Dependencies = Runtime::OrderedMap<std::string, Names>;

    Engine::Task<BundleHandle> LoadBundle(std::string name, DownloadingOpts opts);
    Engine::Task<> LoadTag(std::string tag, DownloadingOpts opts);
    Engine::Task<> LoadTags(Names tags, DownloadingOpts opts);
    Engine::Task<std::vector<BundleHandle>> DownloadDependencyBundles(Names names, DownloadingOpts opts);
    Engine::Task<Dependencies> DownloadManifest(std::string name);
    Engine::Promise<Dependencies> Manifest();

    /// Whether any of them now comes from the program, whose copies need only what the program has.
    bool TakeFromProgram(const Names& names);
    /// Those that need a bundle which now comes from the program: their new versions may use what it lacks.
    /// All of them, when the list of needs itself is the program's.
    Names NamesWithOldDependencies(Names names) const;

    Names GetAllBundles(const Names& tags) const;
    Names GetAllDependencies(const Names& names) const;
    bool AreDependenciesDownloaded(const Names& names) const;
    bool IsAnyDependencyDownloading(const Names& names) const;

    const std::shared_ptr<AssetBundleLoader> _loader;
    Runtime::OrderedMap<std::string, Engine::Promise<Dependencies>> _manifests;
    Dependencies _known;
};

}  // namespace QL
