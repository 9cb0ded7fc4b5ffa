/*
 * Keeps at most one preloaded ad for each of the two categories, interstitial and rewarded, in
 * memory, with its pictures and video in files. At start, or once the IP address is known, Preload
 * requests an ad for a category that lacks one, and HandleCompleteResponse saves its files before
 * it stores the item. TryConsumeCachedItem rebuilds the ad from those files, removes the item and
 * starts the next preload. Requests under way are noted in a set, so that a category is not
 * fetched twice at once.
 */
#include "libs/ad_network/cache/CacheManager.h"

#include "engine/files/Files.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"

namespace Quenlor::Ostrel {

DESCRIBE_ENUM(CacheItemCategory, "Quenlor.OstrelAdNetwork.Cache.CacheItemCategory", Unknown, Interstitial,
              Rewarded)

static CacheItem PrepareCacheItem(CacheItemCategory category, const CompleteAdResponse& ad) {
    CacheItem item{
        .Key = category, .Id = Runtime::NewGuid(), .CachedAt = Engine::Clock::Get().UtcNow, .Ad = ad};
    item.Ad.IsCached = true;
    // The new unit has only the title and the description, which drops the pictures and the video;
    // TryCreateCompleteAdResponseFromCache puts them back from the files.
    item.Ad.AdUnit = {.AppMetadata = {ad.AdUnit.AppMetadata.AppTitle, ad.AdUnit.AppMetadata.AppDescription}};
    return item;
}

CacheManager::CacheManager(NetworkContext& context, IServiceManager& serviceManager,
                           AnalyticsHandler& analyticsHandler, CacheStateManager& files,
                           AppConfigProvider& configProvider, IIpResolver& ipResolver)
    : _context(context),
      _log(context.Common.LogCallback, "Quenlor.CacheManager"),
      _serviceManager(serviceManager),
      _analyticsHandler(analyticsHandler),
      _files(files),
      _configProvider(configProvider),
      _ipResolver(ipResolver) {
    context.Helper.ExecuteOnStart([this] { Init(); });
}

CacheManager::~CacheManager() {
    // The subscription holds this manager's address and must not outlast it.
    _ipResolver.OnIpResolved.Unsubscribe({this, &CacheManager::OnIpResolved});
}

void CacheManager::Init() {
    if (!_context.Settings.IsPreloadEnabled) return;
    _log.Info("Init: preload is enabled, trying to perform it");
    _files.CleanupCacheDirectoryOnStartup();
    TryPerformPreload();
}

void CacheManager::TryPerformPreload() {
    if (!_ipResolver.IP()) {
        _log.Info("TryPerformPreload: ip is not resolved yet, waiting for it");
        return _ipResolver.OnIpResolved.Subscribe(this, {this, &CacheManager::OnIpResolved});
    }
    for (const CacheItemCategory category : {CacheItemCategory::Interstitial, CacheItemCategory::Rewarded}) {
        if (ShouldPreloadCacheItem(category))
            Preload(category).Forget();
        else
            _log.Info("TryPerformPreload: {0} preload is already in progress",
                      category == CacheItemCategory::Rewarded ? "rewarded" : "interstitial");
    }
}

void CacheManager::OnIpResolved(const std::string&) {
    // One address is enough, so the event is left first; TryPerformPreload subscribes again only
    // if the address is still missing.
    _ipResolver.OnIpResolved.Unsubscribe({this, &CacheManager::OnIpResolved});
    TryPerformPreload();
}

bool CacheManager::ShouldPreloadCacheItem(CacheItemCategory category) const {
    const std::optional<AdAppConfig>& app = _configProvider.CurrentConfig();
    return !HasCachedItem(category) && !_inProgressCacheKeys.contains(category) && app &&
           !app->DefaultPlacementKey(category == CacheItemCategory::Rewarded).empty();
}

Engine::Task<> CacheManager::Preload(CacheItemCategory category) {
    // Marked before the first wait and cleared only after the item is stored; otherwise a call of
    // TryPerformPreload in between would request the same category again.
    _inProgressCacheKeys.insert(category);
    const AdRequest request{"", RequestTimer(_context)};
    const auto fetched = category == CacheItemCategory::Rewarded
                             ? _serviceManager.ProcessRewardedAdRequest(request)
                             : _serviceManager.ProcessInterstitialAdRequest(request);
    const AdOutcome outcome = co_await fetched;
    if (outcome.Ad) {
        const auto stored = HandleCompleteResponse(category, *outcome.Ad, request.RequestTimer);
        co_await stored;
    } else {
        _log.Warning("On{0}AdError: closeReason = {1}", category, outcome.Reason);
        _analyticsHandler.SendAdFailedEvent(outcome.Reason, outcome.Data, {.Background = true},
                                            request.RequestTimer);
    }
    _inProgressCacheKeys.erase(category);
}

// Takes the ad and the timer by value, so the coroutine keeps its own copies while it waits for
// the video; the lambda below refers to them.
Engine::Task<> CacheManager::HandleCompleteResponse(CacheItemCategory category, CompleteAdResponse ad,
                                                    RequestTimer timer) {
    CacheItem item = PrepareCacheItem(category, ad);
    // Gives the path of a saved file. For a failed one it sends the failure event and gives an
    // empty path, and the code below decides whether the ad can still be used.
    const auto pathOrReport = [&](const CacheResultDto& saved, CloseReason reason) {
        if (saved.Success()) return saved.CachedUrl;
        const AdData data{.AdType = ad.AdType,
                          .Url = ad.RequestUrl,
                          .ErrorName = saved.Error.ErrorName,
                          .ErrorDetails = saved.Error.ErrorDetails};
        _analyticsHandler.SendAdFailedEvent(reason, data, {.Background = true}, timer);
        _log.Warning("OnCompleteResponseError: cachingKey = {0}, ID = {1}", category, item.Id);
        return CachedPath();
    };

    const AdUnit& unit = ad.AdUnit;
    item.CachedAppIconUrl = pathOrReport(
        _files.TrySaveSpriteToCache(CachedFileType::Icon, ad.AppIconUrl, unit.AppMetadata.AppIcon),
        CloseReason::Error_BackgroundAppIconError);
    // The icon is required: TryCreateCompleteAdResponseFromCache would reject an item without it.
    if (!item.CachedAppIconUrl) {
        _log.Error("HandleCompleteResponse: failed to cache app icon");
        co_return;
    }
    if (unit.StaticAd) {
        item.CachedStaticUrl = pathOrReport(
            _files.TrySaveSpriteToCache(CachedFileType::Static, ad.StaticAdUrl, unit.StaticAd->Sprite),
            CloseReason::Error_BackgroundStaticSpriteError);
    }
    // A saved picture settles the ad, and its video is not fetched. A failed picture is reported,
    // but a video can still complete the ad.
    if (!item.CachedStaticUrl) {
        if (!unit.VideoAd) {
            _log.Error("HandleCompleteResponse: adUnit is invalid");
            co_return;
        }
        const auto download = _files.TrySaveVideoToCache({unit.VideoAd->VideoUrl, timer});
        // The end card is optional: a failure leaves its path empty and sends no event, and the ad
        // can be stored all the same.
        if (unit.EndCard && unit.EndCard->Sprite && !ad.EndCardUrl.empty())
            item.CachedEndCardUrl =
                _files.TrySaveSpriteToCache(CachedFileType::EndCard, ad.EndCardUrl, unit.EndCard->Sprite)
                    .CachedUrl;
        const CacheResultDto video = co_await download;
        item.CachedVideoUrl = pathOrReport(video, CloseReason::Error_BackgroundVideoError);
        if (!item.CachedVideoUrl) co_return;
    }
    // Stored only now that the icon and a picture or a video are saved, so TryGetCacheItem does
    // not give a half-made item.
    _cacheItems.insert_or_assign(category, std::move(item));
    _analyticsHandler.SendAdCachedEvent(ad, timer);
}

const CacheItem* CacheManager::TryGetCacheItem(CacheItemCategory category) const {
    return HasCachedItem(category) ? &_cacheItems.at(category) : nullptr;
}

std::optional<CompleteAdResponse> CacheManager::TryConsumeCachedItem(CacheItemCategory category,
                                                                     const std::string& placementName) {
    const CacheItem* item = TryGetCacheItem(category);
    if (!item) {
        _log.Info("TryConsumeCachedItem: no cache item found");
        return {};
    }
    // An item lives one hour: cached at 10:00:00, it still counts at 11:00:00 and is expired a
    // moment later.
    const bool isExpired = item->CachedAt + Runtime::TimeSpan::FromHours(1) < Engine::Clock::Get().UtcNow;
    std::optional<CompleteAdResponse> ad =
        isExpired ? std::nullopt : TryCreateCompleteAdResponseFromCache(*item);
    if (isExpired)
        _log.Info("TryConsumeCachedItem: cache item '{0}' is expired, removing it", item->Id);
    else if (!ad)
        _log.Warning("TryConsumeCachedItem: cache item '{0}' contains invalid data, removing it", item->Id);
    else
        _log.Info("TryConsumeCachedItem: cache item '{0}' is valid and will be used", item->Id);
    // Preload knows only the category, so the placement gets its name at use.
    if (ad) ad->PlacementName = placementName;

    // Used, expired or unreadable, the item goes, so one ad is not given twice. It must go before
    // TryPerformPreload, which skips a category that has an item. The item pointer must not be
    // used from here on.
    _cacheItems.erase(category);
    TryPerformPreload();
    return ad;
}

std::optional<CompleteAdResponse> CacheManager::TryCreateCompleteAdResponseFromCache(
    const CacheItem& item) const {
    const auto load = [this](const CachedPath& path) {
        // An empty path gives a null picture, as for an ad without a static picture or an end
        // card.
        return path ? _files.TryLoadSpriteFromFile(*path) : nullptr;
    };
    CompleteAdResponse ad = item.Ad;
    AdUnit& unit = ad.AdUnit;

    unit.AppMetadata.AppIcon = load(item.CachedAppIconUrl);
    if (!unit.AppMetadata.AppIcon) {
        _log.Error("TryLoadAppIcon: failed to load app icon from cache item '{0}' (URL: '{1}')", item.Id,
                   item.CachedAppIconUrl);
        return {};
    }
    if (const auto picture = load(item.CachedStaticUrl)) unit.StaticAd = StaticAdUnit{picture};
    // The video is not loaded here but named by its path, so the file itself has to be there.
    if (item.CachedVideoUrl && Engine::Files::Exists(*item.CachedVideoUrl))
        unit.VideoAd = VideoAdUnit{*item.CachedVideoUrl};
    if (!unit.StaticAd && !unit.VideoAd) {
        _log.Error(
            "TryCreateAdUnitFromCache: failed to create ad unit from cache item '{0}' (static URL: '{1}', "
            "video URL: '{2}')",
            item.Id, item.CachedStaticUrl, item.CachedVideoUrl);
        return {};
    }
    // Set even when the picture is null, so readers must check its Sprite as well.
    unit.EndCard = StaticAdUnit{load(item.CachedEndCardUrl)};
    // Goes along with the ad, as TryConsumeCachedItem erases the item before the caller gets the
    // ad.
    ad.VideoLease = item.CachedVideoUrl;
    return ad;
}

}  // namespace Quenlor::Ostrel
