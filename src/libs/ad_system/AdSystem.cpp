/*
 * Decides whether the next ad should come from the maker's own stock or from elsewhere, and keeps
 * that stock, the watch history and the reports up to date. `Init` hooks `Update` to a ticker,
 * which drives the downloads until `Stop` destroys it. Questions about an ad go to the logic of
 * its type, while the feature switch, the internet and the player's spending are weighed here
 * first. The history is divided into days and weeks, which are turned over on demand rather than
 * by a timer.
 */
#include "libs/ad_system/AdSystem.h"

#include <utility>

#include "engine/objects/SceneObject.h"
#include "libs/ad_common/AdTicker.h"
#include "libs/ad_system/AdSystemFactory.h"
#include "ql/core/ApplicationUtils.h"

namespace Quenlor {

std::shared_ptr<IAdSystem> AdSystemFactory::Create(AdCommonSettings commonSettings,
                                                   AdSystemSettings systemSettings,
                                                   std::shared_ptr<IAdNetwork> adNetwork,
                                                   AdWindowSettings windowSettings,
                                                   std::shared_ptr<AdWindowManager> windowManager) {
    return std::make_shared<AdSystem>(std::move(commonSettings), std::move(systemSettings),
                                      std::move(adNetwork), std::move(windowSettings),
                                      std::move(windowManager));
}

AdSystem::AdSystem(AdCommonSettings commonSettings, AdSystemSettings systemSettings,
                   std::shared_ptr<IAdNetwork> adNetwork, AdWindowSettings windowSettings,
                   std::shared_ptr<AdWindowManager> windowManager)
    : _commonSettings(std::move(commonSettings)),
      _systemSettings(std::move(systemSettings)),
      _windowSettings(std::move(windowSettings)),
      _windowManager(std::move(windowManager)),
      _adNetwork(std::move(adNetwork)) {}

AdSystem::~AdSystem() {
    Stop();
}

void AdSystem::Init() {
    _resourceManager.Init();
    // A host that gives a save callback keeps the state itself, so the preferences are read only
    // without one.
    if (!_systemSettings.SaveCallback) _globalStateManager.LoadFromPreferences();
    // A repeated call must not create a second ticker, or each tick would run `Update` twice. The
    // ticker's callback holds a bare pointer to this object, which is why the destructor has to
    // stop it.
    if (_helper) return;
    _helper = AdTicker::Create("[AdSystemHelper]", _commonSettings.LogExceptionCallback);
    _helper->SubscribeForUpdate([this] { Update(); });
}

void AdSystem::Destroy() {
    if (QL::ApplicationUtils::IsPlaying(false)) Stop();
}

// Can run twice, from `Destroy` and again from the destructor, so each step has to bear being
// repeated. The window manager is used without a check and must not be null.
void AdSystem::Stop() {
    if (_helper) _helper->Owner().Destroy();
    _windowManager->DestroyAllWindows();
    _holder.State.RemoteConfigRequest.Abort();
    _resourceManager.TryAbortRemoteResourceDownload();
}

// Downloads

void AdSystem::Update() {
    // Asking the device costs, so a system that is switched off does not.
    const bool mayDownload = IsFeatureEnabled() && PerformInternetReachableCheck();
    // Timers run on and finished requests are collected even when the system is switched off or
    // offline; only the start of new downloads is held back.
    const float seconds = Engine::Clock::Get().RealFrameTime;
    _resourceManager.UpdateRemoteConfigDownloadTimer(seconds);
    _resourceManager.UpdateRemoteResourceDownloadTimers(seconds);
    _resourceManager.FinishRequests();
    if (!mayDownload) return;
    _resourceManager.TryLoadRemoteConfig();
    _resourceManager.TryLoadRemoteResources();
}

bool AdSystem::PerformInternetReachableCheck() {
    const bool isOnline = _commonSettings.IsInternetReachable();
    // The exchange stores the new condition and yields the old one, so only changes are acted on.
    // Going offline finds the flag false and warns once; further offline ticks find it true and
    // stay silent; the first online tick finds it true, clears it and resumes the downloads.
    const bool wasOnline = !std::exchange(_holder.State.WaitInternetBecameReachable, !isOnline);
    if (wasOnline && !isOnline) {
        _commonSettings.LogWarning(
            "Quenlor.AdSystem.PerformInternetReachableCheck: internet not reachable, skip download & wait "
            "for internet to became reachable");
    } else if (!wasOnline && isOnline) {
        _commonSettings.LogWarning(
            "Quenlor.AdSystem.PerformInternetReachableCheck: internet became reachable, resume download "
            "after {0} seconds",
            _systemSettings.ConnectionRetryInterval.TotalSeconds());
        ResumeDownloadsAfter(_systemSettings.ConnectionRetryInterval);
    }
    return isOnline;
}

void AdSystem::ResumeDownloadsAfter(Runtime::TimeSpan interval) {
    // A configuration that is already loaded needs no retry, so its timer is left alone. The files
    // are passed by reference, so the change lands in the shared state.
    if (!_holder.State.IsRemoteConfigLoaded) _resourceManager.AdvanceConfigRetryTimer(interval);
    for (auto& [name, file] : _holder.State.RemoteResourceState)
        AdSystemResourceManager::AdvanceResourceRetryTimer(file, interval);
}

void AdSystem::LoadInterstitial() {
    if (IsFeatureEnabled() || _commonSettings.IsInternetReachable()) _resourceManager.TryLoadRemoteConfig();
}

// Whether there is an ad, and whose turn it is

bool AdSystem::IsPlayerWhale() const {
    const auto& moneySpent = _systemSettings.TotalMoneySpentCallback;
    const float threshold = _holder.Config.WhaleRevenue;
    // Without the callback nobody is a whale. The check for a negative threshold matters: at -1, a
    // player who has spent 0 would otherwise pass. At a threshold of 0 the comparison is strict,
    // so 0 spent is no whale and 0.01 is.
    return moneySpent && threshold >= 0 && moneySpent() > threshold;
}

std::string AdSystem::PlayerPayingType() const {
    if (!_systemSettings.IsPlayerPayerCallback || !_systemSettings.TotalMoneySpentCallback) return "unknown";
    // Asked before the payer callback, since a whale would usually count as paying too and the
    // narrower name should win.
    if (IsPlayerWhale()) return "whale";
    return _systemSettings.IsPlayerPayerCallback() ? "paying" : "not_paying";
}

AdSystemCommonLogic& AdSystem::LogicOf(AdType type) {
    if (type == AdType::Interstitial) return _interstitialLogic;
    return _rewardedLogic;
}

bool AdSystem::IsReady(AdType type) {
    if (!IsFeatureEnabled()) return false;
    // Must come before the limits are read, or yesterday's count could still block today's first
    // ad. A whale skips the limits altogether.
    TryFlushAdHistory();
    if (!IsPlayerWhale() && LogicOf(type).IsInternalAdWatchLimitReached()) return false;
    // The network is asked in any case: that keeps its knowledge of the exchange fresh.
    return IsAdNetworkServiceAvailable() || LogicOf(type).TryGetMatchingAds(false);
}

bool AdSystem::ShouldShowNext(AdType type) {
    if (!IsFeatureEnabled()) return false;
    // Tested before anything about the player or the history: without internet the answer is yes,
    // whoever is asking.
    if (!_commonSettings.IsInternetReachable()) {
        _commonSettings.Log(
            "Quenlor.AdSystem.ShouldShowNext{0}: next {1} should use ad system because no internet available",
            type, type == AdType::Interstitial ? "interstitial" : "rewarded video");
        return true;
    }
    return IsPlayerWhale() || LogicOf(type).ShouldShowAdBasedOnHistory();
}

// Follows the same order as `ShouldShowNext`, so the reported reason matches the decision. The
// first reason that applies wins: a whale without internet is reported as `NO_INTERNET_REACHABLE`.
AdNetworkState AdSystem::NetworkStateOf(const AdShow& show) {
    if (!IsFeatureEnabled()) return AdNetworkState::FEATURE_FLAG_DISABLED;
    if (!_commonSettings.IsInternetReachable()) return AdNetworkState::NO_INTERNET_REACHABLE;
    if (IsPlayerWhale()) return AdNetworkState::PLAYER_IS_WHALE;
    if (LogicOf(show.Type).ShouldShowAdBasedOnHistory()) return AdNetworkState::AD_NETWORK_TURN;
    return show.IsThirdPartyAdsAvailable ? AdNetworkState::UNKNOWN : AdNetworkState::IRONSOURCE_UNAVAILABLE;
}

// The history

/// Weeks begin on Monday, and 1970 began on a Thursday.
static int64_t WeekOf(int64_t unixSeconds) {
    // Adding 3 moves the step between weeks to Monday. Day 0, a Thursday, gives 3 / 7 = 0; day 3,
    // a Sunday, gives 6 / 7 = 0; day 4, a Monday, gives 7 / 7 = 1.
    return (unixSeconds / 86'400 + 3) / 7;
}

void AdSystem::TryFlushAdHistory() {
    const int64_t today = _systemSettings.GameTimeCallback().Date().ToUnixSeconds();
    // Both values are midnights of game time, so they are equal throughout one day and the
    // function can be called as often as needed.
    const int64_t stored = std::exchange(_globalStateManager.State.CurrentDay, today);
    if (today == stored) return;
    for (const AdType type : {AdType::Interstitial, AdType::RewardedVideo}) {
        // Any other day clears the daily history, even an earlier one after the clock was set
        // back, but the weekly history goes only when the week has moved forward. Sunday to Monday
        // clears both, Monday to Tuesday only the daily one.
        if (WeekOf(today) > WeekOf(stored)) LogicOf(type).FlushWeeklyHistory();
        LogicOf(type).FlushDailyHistory();
    }
}

int32_t AdSystem::TotalAdWatchedCount() const {
    return _globalStateManager.State.TotalThirdPartyBaseCount + TotalAdInterstitialWatchedCount() +
           TotalAdRewardedWatchedCount();
}

void AdSystem::TrackThirdPartyInterstitialWatched(const std::string& placementName) {
    TrackThirdPartyWatched(AdType::Interstitial, placementName);
}

void AdSystem::TrackThirdPartyRewardedWatched(const std::string& placementName) {
    TrackThirdPartyWatched(AdType::RewardedVideo, placementName);
}

void AdSystem::TrackThirdPartyWatched(AdType type, const std::string& placementName) {
    // Turns the day over first, so that an ad watched just after midnight is counted for the new
    // day and not wiped with the old one.
    TryFlushAdHistory();
    LogicOf(type).TrackAdWatched("", placementName, true, false);
}

void AdSystem::MigrateUserProperties(int32_t adInterstitialWatched, int32_t adRewardedWatched,
                                     int32_t totalWatched) {
    _commonSettings.Log(
        "Quenlor.AdSystem.MigrateUserProperties: adInterstitialWatched = {0}, adRewardedWatched = {1}, "
        "totalWatched = {2}",
        adInterstitialWatched, adRewardedWatched, totalWatched);
    AdSystemGlobalState& state = _globalStateManager.State;
    // These counts are overwritten, not added to. Repeating the call with the same numbers is
    // harmless only until further ads are tracked, as their counts would be lost.
    state.InterstitialHistory.TotalThirdPartyCount = adInterstitialWatched;
    state.RewardedHistory.TotalThirdPartyCount = adRewardedWatched;
    state.TotalThirdPartyBaseCount = totalWatched;
    _globalStateManager.SaveGlobalState();
    SetUserProperties();
}

// Reports

void AdSystem::SendThirdPartyInterstitialWatchEvents(const std::string& placementName,
                                                     Properties impressionData, Error error) {
    SendThirdPartyWatchEvents({.Type = AdType::Interstitial, .PlacementName = placementName, .Error = error},
                              impressionData);
}

void AdSystem::SendThirdPartyRewardedWatchEvents(const std::string& placementName, Properties impressionData,
                                                 Error error) {
    SendThirdPartyWatchEvents({.Type = AdType::RewardedVideo, .PlacementName = placementName, .Error = error},
                              impressionData);
}

void AdSystem::SendThirdPartyWatchEvents(AdShow show, const Properties& impressionData) {
    // Comes before the events, so that the properties hold the current counts when they are sent.
    // The state is fixed afterwards because these ads come from the mediation, whatever
    // `NetworkStateOf` would answer.
    SetUserProperties();
    show.AdNetworkState = AdNetworkState::IRONSOURCE_TURN;
    _analytics.SendThirdPartyWatchEvents(show, LogicOf(show.Type), impressionData);
}

// Reads the counts afresh on each call. Tracking a watch does not call this, so a watch has to be
// tracked before its events are sent for the properties to include it.
void AdSystem::SetUserProperties() {
    _analytics.SetUserProperty("ad_watched_total", TotalAdWatchedCount());
    _analytics.SetUserProperty("ad_interstitial_watched", TotalAdInterstitialWatchedCount());
    _analytics.SetUserProperty("ad_module_interstitial_watched", _interstitialLogic.InternalWatchCount());
    _analytics.SetUserProperty("ad_interstitial_offline_watched",
                               _interstitialLogic.InternalWatchOfflineCount());
    _analytics.SetUserProperty("ad_rewarded_watched", TotalAdRewardedWatchedCount());
    _analytics.SetUserProperty("ad_module_rewarded_watched", _rewardedLogic.InternalWatchCount());
    _analytics.SetUserProperty("ad_module_user_paying", PlayerPayingType());
}

// What is passed on to the network

bool AdSystem::IsAdNetworkServiceAvailable() const {
    // The switch is tested first, so the network is not touched while it is disabled.
    return IsAdNetworkEnabled() && _adNetwork->IsServiceAvailable(false);
}

void AdSystem::RegisterIAP(double price) {
    // With the network disabled the purchase is dropped, not kept for later; the same holds for
    // the two calls below.
    if (IsAdNetworkEnabled()) _adNetwork->RegisterIAP(price);
}

void AdSystem::RegisterDLC(const std::string& id) {
    if (IsAdNetworkEnabled()) _adNetwork->RegisterDLC(id);
}

void AdSystem::OverrideLanguage(Engine::SystemLanguage language) {
    if (IsAdNetworkEnabled()) _adNetwork->OverrideLanguage(language);
}

}  // namespace Quenlor
