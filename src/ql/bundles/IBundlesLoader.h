#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/Promise.h"

namespace Engine {
class Bundle;
}

namespace QL {

/// The quality of a set of bundles.
enum class BundlesType : int32_t { None, LD, SD, HD };

/// A loaded bundle; it counts as in use while somebody holds this.
using BundleHandle = std::shared_ptr<Engine::Bundle>;

struct DownloadingOpts {
    /// Nobody waits for it: it tells neither its start nor its progress.
    bool BackgroundOpt = false;
};

/// Brings bundles into memory, from the program's own files or from the CDN, one by one or all that bear a
/// tag. Whoever asks for what is on its way already shares that download. Sizes are in bytes.
class IBundlesLoader {
public:
    using Names = std::vector<std::string>;
    /// The message is empty after a success; the megabytes are those that did not fit on the disk.
    using Callback = std::function<void(const std::string& message, uint64_t neededMegabytes)>;
    using BundleCallback =
        std::function<void(const BundleHandle&, const std::string& message, uint64_t neededMegabytes)>;

    virtual ~IBundlesLoader() = default;

    virtual Engine::Promise<BundleHandle> DownloadBundle(const std::string& name,
                                                         DownloadingOpts opts = {}) = 0;
    virtual Engine::Promise<> DownloadTag(const std::string& tag, DownloadingOpts opts = {}) = 0;
    /// One after the other, up to the first failure.
    virtual Engine::Promise<> DownloadTags(const Names& tags, DownloadingOpts opts = {}) = 0;
    void DownloadBundleWithCallback(const std::string& name, BundleCallback callback,
                                    DownloadingOpts opts = {});
    void DownloadTagWithCallback(const std::string& tag, Callback callback, DownloadingOpts opts = {});
    void DownloadTagsWithCallback(const Names& tags, Callback callback, DownloadingOpts opts = {});
    virtual void UnloadBundle(const std::string& name) = 0;
    virtual void UnloadBundles() = 0;
    /// Those that run fail, or go on with what is at hand.
    virtual void CancelDownloads() = 0;

    /// Downloaded is what needs no network: it is loaded, ships with the program, or lies in the cache.
    virtual bool IsBundleDownloaded(const std::string& name) const = 0;
    virtual bool IsTagDownloaded(const std::string& tag) const = 0;
    virtual bool IsBundleCurrentDownloading(const std::string& name) const = 0;
    virtual bool IsTagCurrentDownloading(const std::string& tag) const = 0;
    virtual int32_t GetDownloadingBundleCount(bool onlyForeground) const = 0;
    virtual int32_t GetDownloadingTagCount(bool onlyForeground) const = 0;
    bool IsDownloadingAnyBundles(bool onlyForeground) const {
        return GetDownloadingBundleCount(onlyForeground) > 0;
    }
    bool IsDownloadingAnyTags(bool onlyForeground) const {
        return GetDownloadingTagCount(onlyForeground) > 0;
    }

    /// As the CDN's list of bundles has them; 0 for what it lacks.
    virtual uint64_t GetBundleSize(const std::string& name, bool onlyNonDownloaded) const = 0;
    uint64_t GetBundlesSize(const Names& names, bool onlyNonDownloaded) const;
    virtual uint64_t GetTagSize(const std::string& tag, bool onlyNonDownloaded) const = 0;
    /// Ends when that list is there and, where the CDN can be reached, fresh.
    virtual Engine::Promise<> WaitBundlesInfo() = 0;
    virtual void MarkBundlesInfoExpired() = 0;

    virtual QL::BundlesType BundlesType() const = 0;
    virtual void SetBundlesType(QL::BundlesType type) = 0;
};

}  // namespace QL
