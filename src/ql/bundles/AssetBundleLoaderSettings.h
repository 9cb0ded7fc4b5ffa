#pragma once

#include "ql/bundles/IBundlesLoader.h"

namespace QL {

struct AssetBundleLoaderSettings {
    /// Without it every bundle comes from the program's own files.
    bool EnableRemoteBundles = true;
    /// The list of bundles, in the player's data folder.
    std::string InfoFilename = "bundles.xml";
    /// Seconds for which a download may stand still.
    float DownloadTimeout = 25;
    /// Seconds for which a downloaded list counts as fresh.
    float InfoExpirationTime = 3600;
    bool EnableParallelTagDownload = true;
    /// Further rounds over all servers after one that failed.
    int32_t RetryAttempts = 2;
    /// Asked for as long as it answers None.
    std::function<BundlesType()> GetBundlesType;
    /// The list must be the one for this client: "1.2.3.4".
    std::string ClientVersion;
    /// When set, exactly the server that owns this key is trusted.
    std::string PublicKey = {};
    /// When set, these servers take the place of the CDN's.
    std::vector<std::string> CdnOverride = {};
};

enum class BundlesSource : int32_t { CDN, Client };

/// What the game knows about its bundles. Addresses on the CDN are paths that follow a server's.
class IBundleInfoProvider {
public:
    virtual ~IBundleInfoProvider() = default;

    virtual std::string GetBundlesInfoUrl(BundlesType type) const = 0;
    virtual bool HasBundle(const std::string& name) const = 0;
    virtual BundlesSource GetBundleSource(const std::string& name) const = 0;
    virtual std::string GetBundleUrl(BundlesType type, BundlesSource source,
                                     const std::string& name) const = 0;
    virtual std::vector<std::string> GetBundlesForTag(const std::string& tag) const = 0;
    virtual std::string GetTagForBundle(const std::string& name) const = 0;
};

}  // namespace QL
