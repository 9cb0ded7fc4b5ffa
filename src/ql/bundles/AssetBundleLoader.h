#pragma once

#include "ql/bundles/BundlesHolder.h"
#include "ql/bundles/CdnBundles.h"
#include "ql/bundles/DiskSpaceResolver.h"
#include "runtime/OrderedSet.h"

namespace QL {

/// Loads exactly the bundles that it is asked for, and tells of their progress through the loading events.
/// A download checks the disk first, and never ends in the frame in which it began. What the CDN cannot
/// deliver comes from the program until the next start, if it has a copy, however old; else the download
/// fails and leaves nothing behind, so the next request starts afresh. Whoever wants to choose between the
/// two has a bundle's file brought to the device first, and then opens it. Must be held by a std::shared_ptr.
class AssetBundleLoader : public IBundlesLoader, public std::enable_shared_from_this<AssetBundleLoader> {
public:
    AssetBundleLoader(AssetBundleLoaderSettings settings,
                      std::shared_ptr<const IBundleInfoProvider> infoProvider, CdnRequest cdnRequest,
                      DiskSpaceResolver diskSpaceResolver, bool autoClearBundleHolders = false);

    Engine::Promise<BundleHandle> DownloadBundle(const std::string& name, DownloadingOpts opts = {}) override;
    Engine::Promise<> DownloadTag(const std::string& tag, DownloadingOpts opts = {}) override {
        return DownloadTag(tag, opts, shared_from_this());
    }
    Engine::Promise<> DownloadTags(const Names& tags, DownloadingOpts opts = {}) override {
        return DownloadTags(tags, opts, shared_from_this());
    }
    /// The same, with another loader for the bundles themselves.
    Engine::Promise<> DownloadTag(const std::string& tag, DownloadingOpts opts,
                                  std::shared_ptr<IBundlesLoader> loader);
    Engine::Promise<> DownloadTags(const Names& tags, DownloadingOpts opts,
                                   std::shared_ptr<IBundlesLoader> loader);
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
    /// Lets that copy serve until the next start. False when there is none, and when it does already.
    bool TakeFromProgram(const std::string& name) { return IsInProgram(name) && _takenFromProgram.Add(name); }
    bool IsTakenFromProgram(const std::string& name) const { return _takenFromProgram.Contains(name); }
    /// As the configs have it, unless the CDN could not deliver it.
    BundlesSource GetBundleSource(const std::string& name) const;

    /// The file that a bundle from there opens from. Where the CDN's list describes the program's copy, that
    /// serves for both. Empty for what the list lacks.
    std::string GetBundleFile(const std::string& name, BundlesSource source) const;
    /// Brings that file to the device, and opens nothing. Without one it is what the CDN's newest list names.
    Engine::Promise<> FetchBundle(const std::string& name, const std::string& file, DownloadingOpts opts);
    bool IsOnDevice(const std::string& name, const std::string& file) const;
    /// Whether the bundle is open from that file already, or not at all.
    bool CanOpenFrom(const std::string& name, const std::string& file) const;
    /// Gives the bundle as it is when it is open already.
    BundleHandle OpenBundle(const std::string& name, const std::string& file);

    QL::BundlesType BundlesType() const override;
    void SetBundlesType(QL::BundlesType type) override { _bundlesType = type; }

    const std::shared_ptr<const IBundleInfoProvider> InfoProvider;
    BundlesHolder Holder;

private:
    /// Of a bundle or a tag.
    struct Download {
        Engine::Promise<> Promise;
        bool IsBackground = false;
        float Progress = 0;

        Engine::Promise<> Join(DownloadingOpts opts);
    };
    using Downloads = Runtime::OrderedMap<std::string, Download>;

    static int32_t Count(const Downloads& downloads, bool onlyForeground);
    template <class FinishEvent>
    Engine::Promise<> Track(Downloads& downloads, const std::string& key, DownloadingOpts opts,
                            const Engine::Task<>& work);
    Engine::Task<BundleHandle> LoadBundle(std::string name, DownloadingOpts opts);
    Engine::Task<> BringFile(std::string name, std::string file);
    Engine::Task<> FetchFromCdn(std::string name);
    CheckDiskSpaceResult GetSpaceForDownload(const std::string& name) const;
    std::string ShippedPath(const std::string& name) const;
    const std::string& ShippedHash(const std::string& name) const;
    Engine::Task<> LoadTag(std::string tag, DownloadingOpts opts, std::shared_ptr<IBundlesLoader> loader);
    Engine::Task<> LoadTags(Names tags, DownloadingOpts opts, std::shared_ptr<IBundlesLoader> loader);
    void ChangeBundleProgress(const std::string& name, float progress);
    void ChangeBundleTagProgress(const std::string& tag);

    const AssetBundleLoaderSettings _settings;
    const DiskSpaceResolver _diskSpaceResolver;
    const std::shared_ptr<CdnBundles> _cdn;
    mutable QL::BundlesType _bundlesType = QL::BundlesType::None;
    Downloads _downloadingBundles;
    Downloads _downloadingTags;
    Runtime::OrderedSet<std::string> _takenFromProgram;
    Runtime::OrderedMap<std::string, std::string> _openFiles;
    mutable Runtime::OrderedMap<std::string, std::string> _shippedHashes;
};

}  // namespace QL
