#pragma once

#include "libs/ad_network/analytics/AnalyticsHandler.h"
#include "libs/ad_network/cache/CacheStateManager.h"
#include "libs/ad_network/remote/Exchange.h"
#include "runtime/DateTime.h"

namespace Quenlor::Ostrel {

enum class CacheItemCategory : int32_t { Unknown, Interstitial, Rewarded };

/// An ad that waits on the device. Its pictures lie in files, not in memory.
struct CacheItem {
    CacheItemCategory Key = CacheItemCategory::Unknown;
    std::string Id;
    Runtime::DateTime CachedAt;
    /// All but its pictures and its video.
    CompleteAdResponse Ad;
    CachedPath CachedAppIconUrl;
    CachedPath CachedStaticUrl;
    CachedPath CachedVideoUrl;
    CachedPath CachedEndCardUrl;
};

/// Keeps one interstitial and one rewarded ad ready, so that the player need not wait for them. It begins
/// when the device's address is known, and fetches anew whenever an ad is taken; a fetch that failed is not
/// repeated before that. An ad counts only when all its files are there, and for an hour.
class CacheManager {
public:
    CacheManager(NetworkContext& context, IServiceManager& serviceManager, AnalyticsHandler& analyticsHandler,
                 CacheStateManager& files, AppConfigProvider& configProvider, IIpResolver& ipResolver);
    CacheManager(const CacheManager&) = delete;
    ~CacheManager();

    /// Be it too old.
    bool HasCachedItem(CacheItemCategory category) const { return _cacheItems.contains(category); }
    /// Null when there is none.
    const CacheItem* TryGetCacheItem(CacheItemCategory category) const;
    /// Takes the ad out; one that is too old or has lost a file is dropped.
    std::optional<CompleteAdResponse> TryConsumeCachedItem(CacheItemCategory category,
                                                           const std::string& placementName);
    void TryPerformPreload();

private:
    void Init();
    void OnIpResolved(const std::string& ip);
    bool ShouldPreloadCacheItem(CacheItemCategory category) const;
    Engine::Task<> Preload(CacheItemCategory category);
    Engine::Task<> HandleCompleteResponse(CacheItemCategory category, CompleteAdResponse ad,
                                          RequestTimer timer);
    std::optional<CompleteAdResponse> TryCreateCompleteAdResponseFromCache(const CacheItem& item) const;

    NetworkContext& _context;
    const QL::PrefixedLog _log;
    IServiceManager& _serviceManager;
    AnalyticsHandler& _analyticsHandler;
    CacheStateManager& _files;
    AppConfigProvider& _configProvider;
    IIpResolver& _ipResolver;
    std::map<CacheItemCategory, CacheItem> _cacheItems;
    std::set<CacheItemCategory> _inProgressCacheKeys;
};

}  // namespace Quenlor::Ostrel
