#include "libs/ad_network/AdNetworkManager.h"

#include <utility>

#include "libs/ad_network/AdNetworkAdUnitHandler.h"
#include "libs/ad_network/LogUtility.h"

namespace Quenlor::Ostrel {

struct AdNetworkManager::Show {
    bool IsRewarded() const { return Type == AdRequestType::RewardedVideo; }
    /// For the log.
    const char* Name() const { return IsRewarded() ? "ShowRewardedAd" : "ShowInterstitialAd"; }
    AdData ErrorData() const {
        return AdData::ErrorForPlacement(Runtime::ToText(Type), Request.PlacementName);
    }

    AdRequestType Type;
    AdRequest Request;
    AdFinishCallback OnAdFinish;
    Engine::Ref<IAdWindow> Window = {};
    bool HoldsWindow = false;
    bool IsFinished = false;
};

static std::shared_ptr<AdWindowManager> UseAdWindowManager(const NetworkContext& context,
                                                           const AdWindowSettings& settings) {
    if (context.Settings.CustomAdWindowManager) return context.Settings.CustomAdWindowManager;
    return AdWindowManagerFactory::Create(context.Common, settings);
}

AdNetworkManager::AdNetworkManager(std::unique_ptr<NetworkParts> parts,
                                   std::unique_ptr<IExchangeClient> exchange, AdWindowSettings windowSettings)
    : _parts(std::move(parts)),
      _exchange(std::move(exchange)),
      _log(_parts->Context.Common.LogCallback, "Quenlor.AdNetworkManager"),
      _cache(_parts->Context, _exchange->ServiceManager(), _parts->Analytics, _parts->Files,
             _parts->ConfigProvider, *_parts->Ip),
      _windowSettings(std::move(windowSettings)),
      _windowManager(UseAdWindowManager(_parts->Context, _windowSettings)),
      _remoteConfigLoader(_parts->Context, _parts->ConfigProvider) {
    if (_parts->Context.Settings.OnIpResolved)
        _parts->Ip->OnIpResolved.Subscribe(this, {this, &AdNetworkManager::OnIpResolved});
    _parts->RuntimeState.State.Status = AdNetworkStatus::ConfigNotYetReady;
    _parts->Context.Helper.ExecuteOnStart([this] {
        if (IsReadyToUse()) ApplyRemoteConfig().Forget();
    });
}

AdNetworkManager::~AdNetworkManager() {
    _parts->Ip->OnIpResolved.Unsubscribe({this, &AdNetworkManager::OnIpResolved});
    // An ad that stayed in the window would call back into nothing.
    const ShowPtr show = _lastShow.lock();
    if (!_parts->Context.Settings.CustomAdWindowManager || (show && show->HoldsWindow && show->Window))
        _windowManager->DestroyAllWindows();
}

Engine::Task<> AdNetworkManager::ApplyRemoteConfig() {
    const std::optional<RemoteConfig> config = co_await _remoteConfigLoader.LoadRemoteConfig();
    _log.Info("OnRemoteConfigReady: success = {0}, remoteConfig = {1}", config.has_value(),
              config.has_value());
    AdNetworkStatus& status = _parts->RuntimeState.State.Status;
    status = config ? DetectNetworkStatus(*config) : AdNetworkStatus::ConfigUnavailable;
    _log.Info("OnRemoteConfigReady: networkStatus = {0}", status);

    co_await _parts->User.Refresh();
    _log.Info("OnRemoteConfigReady: detect userId = {0}, send initialization event",
              Shortened(_parts->User.AdvertisingId()));
    _parts->Analytics.TrySendInitializationEvent(_parts->User.AdvertisingId());
}

AdNetworkStatus AdNetworkManager::DetectNetworkStatus(const RemoteConfig& remoteConfig) const {
    if (!remoteConfig.is_enabled) {
        _log.Info("DetectNetworkStatus: disabled by config");
        return AdNetworkStatus::DisabledByConfig;
    }
    const int32_t session = _parts->Analytics.CurrentSessionIndex();
    if (remoteConfig.start_session >= 0 && session < remoteConfig.start_session) {
        _log.Info("DetectNetworkStatus: disabled by session (current session = {0}, start_session = {1})",
                  session, remoteConfig.start_session);
        return AdNetworkStatus::DisabledBySessionLimit;
    }
    _log.Info("DetectNetworkStatus: enabled");
    return AdNetworkStatus::Enabled;
}

bool AdNetworkManager::IsServiceAvailable(bool force) {
    return IsEnabled() && _exchange->ServiceMonitor().IsServiceAvailable(force);
}

void AdNetworkManager::ShowInterstitialAd(const std::string& placementName, AdFinishCallback onAdFinish) {
    StartShow(AdRequestType::Interstitial, placementName, std::move(onAdFinish));
}

void AdNetworkManager::ShowRewardedAd(const std::string& placementName, AdFinishCallback onAdFinish) {
    StartShow(AdRequestType::RewardedVideo, placementName, std::move(onAdFinish));
}

void AdNetworkManager::StartShow(AdRequestType type, const std::string& placementName,
                                 AdFinishCallback onAdFinish) {
    const auto show = std::make_shared<Show>(
        Show{type, {placementName, RequestTimer(_parts->Context)}, std::move(onAdFinish)});
    try {
        _log.Info("{0}Unsafe: started", show->Name());
        if (!IsReadyToUse()) return Fail(*show, CloseReason::NotSupported);
        if (!IsEnabled()) return Fail(*show, CloseReason::DisabledByConfig);
        show->Window = _windowManager->LoadAdWindow();
        if (!show->Window) return Fail(*show, CloseReason::Error_InvalidWindow);
        show->HoldsWindow = true;
        _lastShow = show;
        _log.Info("{0}Unsafe: placementName = '{1}'", show->Name(), placementName);
        FillWindow(show);
        _log.Info("{0}Unsafe: finished", show->Name());
    } catch (...) {
        _parts->Context.ReportCaught();
        Fail(*show, CloseReason::Error_UnexpectedException);
    }
}

void AdNetworkManager::FillWindow(const ShowPtr& show) {
    show->Window->InitLoader(_parts->Context.Common, _parts->Localization);
    const std::optional<CompleteAdResponse> ad = _cache.TryConsumeCachedItem(
        show->IsRewarded() ? CacheItemCategory::Rewarded : CacheItemCategory::Interstitial,
        show->Request.PlacementName);
    _log.Info("{0}InternalUnsafe: isCacheUsed = {1}", show->Name(), ad.has_value());
    if (ad)
        ShowAdUnit(show, *ad);
    else
        FetchAndShow(show).Forget();
}

Engine::Task<> AdNetworkManager::FetchAndShow(ShowPtr show) {
    try {
        const auto fetched = Fetch(show->Type, show->Request);
        const auto wait =
            _parts->Context.Helper.Until([fetched] { return fetched.IsCompleted(); }, LoadingTimeLimit);
        const bool isInTime = co_await wait;
        if (!show->Window) co_return;  // the host has ended the show
        if (!isInTime) {
            _log.Warning("{0}InternalUnsafe: no ad after {1} s", show->Name(), LoadingTimeLimit);
            Fail(*show, CloseReason::NotAvailable);
        } else if (const AdOutcome& outcome = fetched.Result().Value(); outcome.Ad) {
            ShowAdUnit(show, *outcome.Ad);
        } else {
            Finish(*show, outcome.Reason, outcome.Data);
        }
    } catch (...) {
        _parts->Context.ReportCaught();
        Fail(*show, CloseReason::Error_UnexpectedException);
    }
}

/// The window plays only files on the device, so a video is downloaded whole.
Engine::Task<AdOutcome> AdNetworkManager::Fetch(AdRequestType type, AdRequest request) {
    const auto asked = _exchange->ServiceManager().ProcessAdRequest(type, request);
    AdOutcome outcome = co_await asked;
    if (!outcome.Ad || !outcome.Ad->AdUnit.VideoAd) co_return outcome;

    std::string& videoUrl = outcome.Ad->AdUnit.VideoAd->VideoUrl;
    const auto download = _parts->Files.TrySaveVideoToCache({videoUrl, request.RequestTimer});
    const CacheResultDto video = co_await download;
    if (!video.Success()) {
        AdData data = AdData::ErrorForPlacement(outcome.Ad->AdType, request.PlacementName);
        data.ErrorName = video.Error.ErrorName;
        data.ErrorDetails = video.Error.ErrorDetails;
        co_return AdOutcome(CloseReason::Error_VideoError, data);
    }
    videoUrl = *video.CachedUrl;
    outcome.Ad->VideoLease = video.CachedUrl;
    co_return outcome;
}

void AdNetworkManager::ShowAdUnit(const ShowPtr& show, const CompleteAdResponse& ad) {
    _exchange->RequestManager()
        .LoadImpressionImage(ad.ImpressionUrl)
        .Result()
        .Then([this, url = WithoutQuery(ad.ImpressionUrl)](bool success) {
            _log.Info("TrackImpression: impression tracked via '{0}', success = {1}", url, success);
        });

    const RequestTimer timer = show->Request.RequestTimer;
    const auto onClosed = [this, show, isCached = ad.IsCached](CloseReason reason, const AdData& data) {
        HandleAdFinishError(*show, reason, data, isCached);
        Finish(*show, reason, data);
    };
    const auto handler =
        std::make_shared<AdNetworkAdUnitHandler>(*_parts, _exchange->RequestManager(), ad, timer, onClosed);
    _log.Info("ShowAdUnit: actual URLs for click tracking = {0} and redirect = {1}",
              WithoutQuery(ad.ClickUrl), WithoutQuery(handler->RedirectUrl()));
    show->Window->Init(_parts->Context.Common, _windowSettings, ResolutionProvider(), ad.AdUnit, handler,
                       _parts->Localization,
                       [timer](float seconds) { timer.Record("video_prepare_time", seconds); });
}

void AdNetworkManager::Fail(Show& show, CloseReason reason) {
    Finish(show, reason, show.ErrorData());
}

void AdNetworkManager::Finish(Show& show, CloseReason reason, const AdData& data) {
    if (std::exchange(show.IsFinished, true)) return;
    if (std::exchange(show.HoldsWindow, false)) {
        _log.Info("CloseWindowAndRunCallback: reason = '{0}'", reason);
        _parts->Context.Guard([&] { _windowManager->TryReleaseAdWindow(); });
    }
    HandleAdFinishError(show, reason, data, false);
    if (show.OnAdFinish) _parts->Context.Guard([&] { show.OnAdFinish(reason, data); });
}

void AdNetworkManager::HandleAdFinishError(const Show& show, CloseReason reason, const AdData& data,
                                           bool isCacheUsed) {
    _log.Info("HandleAdFinishError: reason = '{0}', isCacheUsed = '{1}'", reason, isCacheUsed);
    if (!WasShown(reason))
        _parts->Analytics.SendAdFailedEvent(reason, data, {.FromCache = isCacheUsed},
                                            show.Request.RequestTimer);
}

}  // namespace Quenlor::Ostrel
