#include "ql/bundles/CacheCleanUtility.h"

#include "engine/bundles/BundleCache.h"
#include "ql/bundles/BundlesInfoHolder.h"
#include "ql/core/IDeviceStorage.h"
#include "ql/core/ProjectContext.h"

namespace QL {

static constexpr const char* VersionKey = "last_installed_version";

std::string CacheCleanUtility::LastInstalledVersion() {
    return ProjectContextResolver::DeviceStorage()->GetString(VersionKey);
}

void CacheCleanUtility::TryCleanCache(const std::string& actualVersion,
                                      const std::vector<AssetBundleInfo>& bundles) {
    if (LastInstalledVersion() == actualVersion) return;
    for (const AssetBundleInfo& bundle : bundles)
        Engine::BundleCache::ClearOtherVersions(bundle.Name, bundle.Hash);
    ProjectContextResolver::DeviceStorage()->SetString(VersionKey, actualVersion);
}

}  // namespace QL
