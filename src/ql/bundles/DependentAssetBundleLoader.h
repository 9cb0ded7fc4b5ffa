#pragma once

#include "engine/tasks/Task.h"
#include "ql/bundles/AssetBundleLoader.h"
#include "runtime/OrderedMap.h"

namespace QL {

/// The loader that the game uses: with a bundle it loads those that the bundle needs, and counts them in all
/// its answers. Which those are stands in "AssetBundleManifest", in the bundle that is named after the
/// quality, "HD".
///
/// What opens together was made together: before a bundle opens, it and all that it needs, at any depth, are
/// brought to the device, either all from the CDN, as it has them now, or all from the program. The CDN's
/// serve when any of them is published, all can be had, and none is open already in another version. What the
/// program lacks comes from the CDN in any case. Must be held by a std::shared_ptr.
class DependentAssetBundleLoader : public IBundlesLoader,
                                   public std::enable_shared_from_this<DependentAssetBundleLoader> {
public:
    explicit DependentAssetBundleLoader(std::shared_ptr<AssetBundleLoader> loader)
        : _loader(std::move(loader)) {}

    Engine::Promise<BundleHandle> DownloadBundle(const std::string& name,
                                                 DownloadingOpts opts = {}) override {
        return LoadBundle(name, opts).Result();
    }
    Engine::Promise<> DownloadTag(const std::string& tag, DownloadingOpts opts = {}) override {
        return _loader->DownloadTag(tag, opts, shared_from_this());
    }
    Engine::Promise<> DownloadTags(const Names& tags, DownloadingOpts opts = {}) override {
        return _loader->DownloadTags(tags, opts, shared_from_this());
    }
    /// What it needs stays.
    void UnloadBundle(const std::string& name) override { _loader->UnloadBundle(name); }
    void UnloadBundles() override { _loader->UnloadBundles(); }
    void CancelDownloads() override { _loader->CancelDownloads(); }

    bool IsBundleDownloaded(const std::string& name) const override;
    bool IsTagDownloaded(const std::string& tag) const override;
    bool IsBundleCurrentDownloading(const std::string& name) const override;
    bool IsTagCurrentDownloading(const std::string& tag) const override;
    int32_t GetDownloadingBundleCount(bool onlyForeground) const override {
        return _loader->GetDownloadingBundleCount(onlyForeground);
    }
    int32_t GetDownloadingTagCount(bool onlyForeground) const override {
        return _loader->GetDownloadingTagCount(onlyForeground);
    }

    /// A bundle that several need counts for each of them.
    uint64_t GetBundleSize(const std::string& name, bool onlyNonDownloaded) const override;
    uint64_t GetTagSize(const std::string& tag, bool onlyNonDownloaded) const override;
    Engine::Promise<> WaitBundlesInfo() override { return LoadLists().Result(); }
    void MarkBundlesInfoExpired() override { _loader->MarkBundlesInfoExpired(); }

    QL::BundlesType BundlesType() const override { return _loader->BundlesType(); }
    void SetBundlesType(QL::BundlesType type) override { _loader->SetBundlesType(type); }

private:
    /// All that each bundle needs, directly or not.
    using Needs = Runtime::OrderedMap<std::string, Names>;
    /// The file that each bundle opens from, by name. The one that needs the others comes last.
    using Files = Runtime::OrderedMap<std::string, std::string>;
    /// Where a bundle comes from, with all that it needs.
    struct Choice {
        BundlesSource Source = BundlesSource::Client;
        DependentAssetBundleLoader::Files Files = {};

        bool operator==(const Choice&) const = default;
    };

    Engine::Task<BundleHandle> LoadBundle(std::string name, DownloadingOpts opts);
    BundleHandle Open(const Choice& choice);
    Engine::Task<> FetchBundles(Files files, DownloadingOpts opts);
    /// The CDN's bundles, and what they need.
    Engine::Task<> LoadLists();
    void ReadManifest(const std::string& file) const;

    Choice Choose(const std::string& name) const;
    /// Whether the CDN has a say in that.
    bool IsPublished(const std::string& name) const;
    bool IsToComeFromCdn(const std::string& name) const;
    /// Whether something published needs it, and in another version than the program has.
    bool IsNeededFromCdn(const std::string& name) const;
    /// Whether a newer list could change it. What is open already stays as it is.
    bool MayBeOutdated(const Choice& choice) const;
    Choice GetChoice(const std::string& name, BundlesSource source) const;
    Names GetNeeds(const std::string& name, BundlesSource source) const;
    bool IsOnDevice(const Choice& choice) const;
    std::string ManifestName() const;

    const std::shared_ptr<AssetBundleLoader> _loader;
    mutable Runtime::OrderedMap<std::string, Needs> _manifests;  // by file
    Needs _needsOfOpen;                                          // as they were when the bundles opened
};

}  // namespace QL
