// The way of an ad through the ad system, from the request to the closed event.
#include "engine/net/Links.h"
#include "engine/objects/Console.h"
#include "libs/ad_system/AdSystem.h"

namespace Quenlor {

namespace {

/// Any of the reasons for which an ad is not shown.
constexpr CloseReason NothingToShow = CloseReason::NotAvailable;

bool EarnsReward(const AdShow& show) {
    return show.Type == AdType::RewardedVideo || show.AsRewardedVideoFallback;
}

AdShow FallbackFor(AdShow show) {
    show.AsRewardedVideoFallback = EarnsReward(show);
    show.Type = AdType::Interstitial;
    show.IsFallbackConfigUsed = true;
    show.EventProperties = nullptr;
    return show;
}

}  // namespace

bool AdSystem::TryShowInterstitial(const std::string& placementName, bool trackInHistory,
                                   bool isThirdPartyAdsAvailable, Error error) {
    return TryShow(
        {AdType::Interstitial, placementName, trackInHistory, isThirdPartyAdsAvailable, std::move(error)});
}

bool AdSystem::TryShowRewardedVideo(const std::string& placementName, bool trackInHistory,
                                    bool isThirdPartyAdsAvailable,
                                    std::function<Properties()> eventProperties, Error error) {
    return TryShow({AdType::RewardedVideo, placementName, trackInHistory, isThirdPartyAdsAvailable,
                    std::move(error), std::move(eventProperties)});
}

bool AdSystem::TryShow(AdShow show) {
    if (!IsFeatureEnabled()) return false;
    const bool isInterstitial = show.Type == AdType::Interstitial;
    const char* operation = isInterstitial ? "ShowInterstitial" : "TryShowRewardedVideo";
    if (!IsReady(show.Type)) {
        return _commonSettings.LogError("Quenlor.AdSystem.{0}: {1} for placement '{2}' is not ready",
                                        operation, isInterstitial ? "interstitial" : "rewarded video",
                                        show.PlacementName);
    }
    _commonSettings.Log("Quenlor.AdSystem.{0}: placement = '{1}'", operation, show.PlacementName);
    show.AdNetworkState = NetworkStateOf(show);
    show.IsAdNetworkTurn = ShouldShowNext(show.Type);
    if (!IsAdNetworkEnabled()) return TryShowOwnAd(show);
    show.IsOfflineWatch = isInterstitial && !_commonSettings.IsInternetReachable();
    ShowNetworkAd(show);
    return true;
}

void AdSystem::ShowNetworkAd(const AdShow& show) {
    TrackOwnAd(show, "");
    const auto finish = [this, show](CloseReason reason, const AdData& ad) {
        OnNetworkAdFinished(show, reason, ad);
    };
    if (show.Type == AdType::Interstitial)
        _adNetwork->ShowInterstitialAd(show.PlacementName, finish);
    else
        _adNetwork->ShowRewardedAd(show.PlacementName, finish);
}

void AdSystem::OnNetworkAdFinished(AdShow show, CloseReason reason, const AdData& ad) {
    if (WasShown(reason)) {
        Engine::Guard([&] {
            SetUserProperties();
            _analytics.SendAdNetworkWatchEvent(show, LogicOf(show.Type), ad, _adNetwork->ServiceKey());
        });
        return Close(show, reason);
    }
    const bool lacksVideo = show.Type == AdType::RewardedVideo && !_rewardedLogic.TryGetMatchingAds(false);
    if (lacksVideo) {
        _commonSettings.LogWarning(
            "Quenlor.AdSystem.TryShowLegacyRewardedVideo: try to show interstitial from fallback config "
            "instead of missing rewarded video");
    }
    if (!TryShowOwnAd(lacksVideo ? FallbackFor(show) : show)) Close(show, NothingToShow);
}

bool AdSystem::TryShowOwnAd(AdShow show) {
    const Engine::Ref<IAdWindow> window = _windowManager->LoadAdWindow();
    if (!window) return false;
    const auto unit =
        LogicOf(show.Type).CreateAdUnitForPlacement(show.PlacementName, show.IsFallbackConfigUsed);
    if (!unit) return false;
    show.IsOfflineWatch = show.Type == AdType::Interstitial && !_commonSettings.IsInternetReachable();
    TrackOwnAd(show, unit->Id);
    ShowAdUnit(*window, show, *unit);
    return true;
}

void AdSystem::ForceShow(AdType type, const std::string& id) {
    for (const AdCommonConfig& creative : LogicOf(type).GetAdConfigs(false)) {
        if (creative.Id != id) continue;
        const Engine::Ref<IAdWindow> window = _windowManager->LoadAdWindow();
        const auto unit = LogicOf(type).CreateAdUnitFromConfig(&creative, "", false);
        if (window && unit) ShowAdUnit(*window, {.Type = type}, *unit);
        return;
    }
}

void AdSystem::ShowAdUnit(IAdWindow& window, const AdShow& show, const AdUnitState& unit) {
    IInternalAdSystem& system = *this;
    std::shared_ptr<IAdUnitHandler> handler;
    if (show.Type == AdType::Interstitial)
        handler = std::make_shared<AdUnitInterstitialHandler>(_commonSettings, system, show, unit);
    else
        handler = std::make_shared<AdUnitRewardedHandler>(_commonSettings, system, show, unit);
    window.Init(_commonSettings, _windowSettings, ResolutionProvider(), unit.ToAdUnit(), handler,
                _localizationManager, nullptr);
}

// An ad counts from its beginning: closing the app does not bring it back.
void AdSystem::TrackOwnAd(const AdShow& show, const std::string& id) {
    if (!show.TrackInHistory) return;
    TryFlushAdHistory();
    LogicOf(show.Type).TrackAdWatched(id, show.PlacementName, false, show.IsOfflineWatch);
}

// A report that fails must not keep the player in the ad.
void AdSystem::CloseAdUnit(const AdShow& show, const AdUnitState& adUnit, int32_t clickCount,
                           CloseReason reason) {
    Engine::Guard([&] {
        SetUserProperties();
        _analytics.SendInternalWatchEvent(show, LogicOf(show.Type), adUnit, clickCount > 0,
                                          IsLoadingError(reason));
    });
    _windowManager->ReleaseAdWindow();
    Close(show, reason);
}

void AdSystem::Close(const AdShow& show, CloseReason reason) {
    const bool isInterstitial = show.Type == AdType::Interstitial;
    const bool loadingError = !WasShown(reason);
    const bool withReward = EarnsReward(show) && reason == CloseReason::Completed;
    if (isInterstitial) {
        _commonSettings.Log(
            "Quenlor.AdSystem.CloseInterstitialWindow: placementName = '{0}', trackInHistory = {1}, "
            "loadingError = {2}, isFallbackConfigUsed = {3}, asRewardedVideoFallback = {4}, "
            "withVideoFallbackReward = {5}",
            show.PlacementName, show.TrackInHistory, loadingError, show.IsFallbackConfigUsed,
            show.AsRewardedVideoFallback, withReward);
    } else {
        _commonSettings.Log(
            "Quenlor.AdSystem.CloseRewardedWindow: placementName = '{0}', trackInHistory = {1}, withReward = "
            "{2}, loadingError = {3}",
            show.PlacementName, show.TrackInHistory, withReward, loadingError);
    }
    if (loadingError && !show.IsFallbackConfigUsed) {
        _commonSettings.LogWarning(
            "Quenlor.AdSystem.Close{0}Window: try to show interstitial from fallback config",
            isInterstitial ? "Interstitial" : "Rewarded");
        AdShow retry = FallbackFor(show);
        retry.Error.reset();
        if (TryShow(retry)) return;
    }
    FireClosedEvent(show, reason);
}

void AdSystem::FireClosedEvent(const AdShow& show, CloseReason reason) {
    if (EarnsReward(show)) {
        _commonSettings.Log("Quenlor.AdSystem.FireRewardedClosedEvent");
        OnRewardedVideoClosedEvent.Fire(reason == CloseReason::Completed);
    } else {
        _commonSettings.Log("Quenlor.AdSystem.FireInterstitialAdClosedEvent: called");
        OnInterstitialAdClosedEvent.Fire(WasShown(reason));
    }
}

float AdSystem::GetCloseInterstitialButtonShowDelay(bool isFallbackConfigUsed) const {
    return (isFallbackConfigUsed ? _holder.FallbackConfig : _holder.Config)
        .InterstitialRules.CloseButtonShowDelay;
}

float AdSystem::GetCloseRewardedVideoFallbackDelay(bool isFallbackConfigUsed) const {
    return (isFallbackConfigUsed ? _holder.FallbackConfig : _holder.Config).RewardedRules.FallbackShowDelay;
}

void AdSystem::ConsumeAdUnit(const AdUnitState& adUnit) {
    _commonSettings.Log("Quenlor.AdSystem.ConsumeAdUnit: called");
    if (Engine::LeadsToWebOrStore(adUnit.Url))
        Engine::Device::Shared().OpenUrl(adUnit.Url);
    else
        _commonSettings.LogError(
            "Quenlor.AdSystem.ConsumeAdUnit: '{0}' leads neither to the web nor to a store", adUnit.Url);
}

void AdSystem::ChangeBackgroundSoundMute(bool isMuted) {
    _commonSettings.Log("Quenlor.AdSystem.ChangeBackgroundSoundMute: isMuted = {0}", isMuted);
    _commonSettings.BackgroundMuteCallback(isMuted);
}

}  // namespace Quenlor
