#pragma once

#include "ql/bundles/BundlesHolder.h"
#include "ql/bundles/CdnBundles.h"
#include "ql/bundles/DiskSpaceResolver.h"
#include "runtime/OrderedSet.h"

namespace QL {

/// Loads exactly the bundles that it is asked for, and tells of their progress through the loading events.
/// A download checks the disk first, and never ends in the frame in which it began. What the CDN cannot
/// deliver comes from the program until the next start, if it has a copy, however old; else the download
/// fails and leaves nothing behind, so the next request starts afresh. Must be held by a std::shared_ptr.
class AssetBundleLoader : public IBundlesLoader, public std::enable_shared_from_this<AssetBundleLoader> {
public:
    AssetBundleLoader(AssetBundleLoaderSettings settings,
                      std::shared_ptr<const IBundleInfoProvider> infoProvider, CdnRequest cdnRequest,
                      DiskSpaceResolver diskSpaceResolver, bool autoClearBundleHolders = false);

    Engine::Promise<BundleHandle> DownloadBundle(const std::string& name, DownloadingOpts opts = {}) override;
    Engine::Promise<> DownloadTag(const std::string& tag, DownloadingOpts opts = {}) override;
    Engine::Promise<> DownloadTags(const Names& tags, DownloadingOpts opts = {}) override;
    void UnloadBundle(const std::string& name) override { Holder.UnloadBundle(name); }
    void UnloadBundles() override { Holder.UnloadBundles(); }
    void CancelDownloads() override { _cdn->CancelDownloads(); }

    bool IsBundleDownloaded(const std::string& name) const override;
    bool IsTagDownloaded(const std::string& tag) const override;
    bool IsBundleCurrentDownloading(const std::string& name) const override {
        return _downloadingBundles.Contains(name);
    }
    bool IsTagCurrentDownloading(const std::string& tag) const override {
        return _downloadingTags.Contains(tag);
    }
    int32_t GetDownloadingBundleCount(bool onlyForeground) const override {
        return Count(_downloadingBundles, onlyForeground);
    }
    int32_t GetDownloadingTagCount(bool onlyForeground) const override {
        return Count(_downloadingTags, onlyForeground);
    }

    uint64_t GetBundleSize(const std::string& name, bool onlyNonDownloaded) const override;
    uint64_t GetTagSize(const std::string& tag, bool onlyNonDownloaded) const override;
    Engine::Promise<> WaitBundlesInfo() override;
    void MarkBundlesInfoExpired() override { _cdn->MarkBundlesInfoExpired(); }
    /// For the full size, whatever is downloaded already.
    Engine::Task<CheckDiskSpaceResult> CheckDiskSpaceForBundle(std::string name);
    Engine::Task<CheckDiskSpaceResult> CheckDiskSpaceForTag(std::string tag);

    /// Whether the program has a copy of its own.
    bool IsInProgram(const std::string& name) const;
    /// Lets that copy serve until the next start. False when there is none, when it does already, and when
    /// the bundle is loaded.
    bool TakeFromProgram(const std::string& name);
    bool IsTakenFromProgram(const std::string& name) const { return _takenFromProgram.Contains(name); }

    QL::BundlesType BundlesType() const override;
    void SetBundlesType(QL::BundlesType type) override { _bundlesType = type; }

    const std::shared_ptr<const IBundleInfoProvider> InfoProvider;
    BundlesHolder Holder;

private:
    /// Of a bundle, or of a tag, which has no handle to give.
    struct Download {
        Engine::Promise<BundleHandle> Promise;
        bool IsBackground = false;
        float Progress = 0;

        Engine::Promise<BundleHandle> Join(DownloadingOpts opts);
    };
    using Downloads = Runtime::OrderedMap<std::string, Download>;

    static int32_t Count(const Downloads& downloads, bool onlyForeground);
    template <class FinishEvent>
    Engine::Promise<BundleHandle> Track(Downloads& downloads, const std::string& key, DownloadingOpts opts,
                                        const Engine::Task<BundleHandle>& work);
    Engine::Task<BundleHandle> LoadBundle(std::string name);
    Engine::Task<std::shared_ptr<Engine::Bundle>> FetchBundle(std::string name);
    std::string ShippedPath(const std::string& name) const;
    Engine::Task<BundleHandle> LoadTag(std::string tag, DownloadingOpts opts);
    Engine::Task<> LoadTags(Names tags, DownloadingOpts opts);
    BundlesSource GetBundleSource(const std::string& name) const;
    void ChangeBundleProgress(const std::string& name, float progress);
    void ChangeBundleTagProgress(const std::string& tag);

    const AssetBundleLoaderSettings _settings;
    const DiskSpaceResolver _diskSpaceResolver;
    const std::shared_ptr<CdnBundles> _cdn;
    mutable QL::BundlesType _bundlesType = QL::BundlesType::None;
    Downloads _downloadingBundles;
    Downloads _downloadingTags;
    Runtime::OrderedSet<std::string> _takenFromProgram;
};

}  // namespace QL
