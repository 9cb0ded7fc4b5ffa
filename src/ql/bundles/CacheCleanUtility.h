#pragma once

#include <string>
#include <vector>

namespace QL {

struct AssetBundleInfo;

/// Drops the bundles of earlier clients from the cache, once after each update.
struct CacheCleanUtility {
    /// The client that last cleaned it; empty when none has.
    static std::string LastInstalledVersion();
    /// Of each listed bundle only the listed version stays.
    static void TryCleanCache(const std::string& actualVersion, const std::vector<AssetBundleInfo>& bundles);
};

}  // namespace QL
