#pragma once

#include "libs/ad_common/AdWindowManager.h"
#include "libs/ad_common/IAdNetwork.h"
#include "libs/ad_common/LocalizationManager.h"
#include "libs/ad_system/AdSystemAnalytics.h"
#include "libs/ad_system/AdSystemCommonLogic.h"
#include "libs/ad_system/AdSystemResourceManager.h"
#include "libs/ad_system/AdSystemSettings.h"
#include "libs/ad_system/AdUnitHandlers.h"
#include "libs/ad_system/IAdSystem.h"

namespace Quenlor {

class AdTicker;

/// Shows the maker's own ads. A show goes to the ad network first, when that is switched on; then to the
/// least watched creative of the config; and when that fails to load, once more to a picture that came with
/// the app, which may also stand in for a rewarded video. However far it gets, it ends with one closed
/// event, and the window is free by then.
class AdSystem final : public IAdSystem, private IInternalAdSystem {
public:
    AdSystem(AdCommonSettings commonSettings, AdSystemSettings systemSettings,
             std::shared_ptr<IAdNetwork> adNetwork, AdWindowSettings windowSettings,
             std::shared_ptr<AdWindowManager> windowManager);
    ~AdSystem() override;

    void LoadGlobalState(const std::string& json) override { _globalStateManager.LoadGlobalState(json); }
    void Init() override;
    void Destroy() override;

    int32_t TotalAdWatchedCount() const override;
    int32_t TotalAdInterstitialWatchedCount() const override { return _interstitialLogic.TotalWatchCount(); }
    int32_t TotalAdRewardedWatchedCount() const override { return _rewardedLogic.TotalWatchCount(); }
    bool IsAdNetworkReadyToUse() const override { return _adNetwork && _adNetwork->IsReadyToUse(); }
    bool IsAdNetworkServiceAvailable() const override;

    void LoadInterstitial() override;
    bool IsInterstitialReady() override { return IsReady(AdType::Interstitial); }
    bool IsRewardedVideoReady() override { return IsReady(AdType::RewardedVideo); }
    bool ShouldShowNextInterstitial() override { return ShouldShowNext(AdType::Interstitial); }
    bool ShouldShowNextRewardedVideo() override { return ShouldShowNext(AdType::RewardedVideo); }

    bool TryShowInterstitial(const std::string& placementName, bool trackInHistory,
                             bool isThirdPartyAdsAvailable, Error error) override;
    bool TryShowRewardedVideo(const std::string& placementName, bool trackInHistory,
                              bool isThirdPartyAdsAvailable, std::function<Properties()> eventProperties,
                              Error error) override;

    void TrackThirdPartyInterstitialWatched(const std::string& placementName) override;
    void TrackThirdPartyRewardedWatched(const std::string& placementName) override;
    void SendThirdPartyInterstitialWatchEvents(const std::string& placementName, Properties impressionData,
                                               Error error) override;
    void SendThirdPartyRewardedWatchEvents(const std::string& placementName, Properties impressionData,
                                           Error error) override;
    void MigrateUserProperties(int32_t adInterstitialWatched, int32_t adRewardedWatched,
                               int32_t totalWatched) override;

    void RegisterIAP(double price) override;
    void RegisterDLC(const std::string& id) override;
    void OverrideLanguage(Engine::SystemLanguage language) override;

    void ForceShowInterstitial(const std::string& id) override { ForceShow(AdType::Interstitial, id); }
    void ForceShowRewardedVideo(const std::string& id) override { ForceShow(AdType::RewardedVideo, id); }
    void ForceShowAdNetworkInterstitialAd() override { TryShow({.Type = AdType::Interstitial}); }
    void ForceShowAdNetworkRewardedAd() override { TryShow({.Type = AdType::RewardedVideo}); }
    DebugContainer CollectDebugInfo() override;

private:
    void Stop();
    void Update();
    bool PerformInternetReachableCheck();
    void ResumeDownloadsAfter(Runtime::TimeSpan interval);

    bool IsFeatureEnabled() const { return _systemSettings.IsFeatureEnabledCallback(); }
    bool IsAdNetworkEnabled() const {
        return _systemSettings.IsAdNetworkEnabledCallback() && IsAdNetworkReadyToUse();
    }
    bool IsPlayerWhale() const;
    std::string PlayerPayingType() const;

    AdSystemCommonLogic& LogicOf(AdType type);
    bool IsReady(AdType type);
    bool ShouldShowNext(AdType type);
    AdNetworkState NetworkStateOf(const AdShow& show);
    void TryFlushAdHistory();
    void TrackThirdPartyWatched(AdType type, const std::string& placementName);
    void SendThirdPartyWatchEvents(AdShow show, const Properties& impressionData);
    void SetUserProperties();

    // In AdSystemShows.cpp
    bool TryShow(AdShow show);
    void ShowNetworkAd(const AdShow& show);
    void OnNetworkAdFinished(AdShow show, CloseReason reason, const AdData& ad);
    bool TryShowOwnAd(AdShow show);
    void ForceShow(AdType type, const std::string& id);
    void ShowAdUnit(IAdWindow& window, const AdShow& show, const AdUnitState& unit);
    void TrackOwnAd(const AdShow& show, const std::string& id);
    void Close(const AdShow& show, CloseReason reason);
    void FireClosedEvent(const AdShow& show, CloseReason reason);

    float GetCloseInterstitialButtonShowDelay(bool isFallbackConfigUsed) const override;
    float GetCloseRewardedVideoFallbackDelay(bool isFallbackConfigUsed) const override;
    void ConsumeAdUnit(const AdUnitState& adUnit) override;
    void ChangeBackgroundSoundMute(bool isMuted) override;
    void CloseAdUnit(const AdShow& show, const AdUnitState& adUnit, int32_t clickCount,
                     CloseReason reason) override;

    const AdCommonSettings _commonSettings;
    const AdSystemSettings _systemSettings;
    const AdWindowSettings _windowSettings;
    const std::shared_ptr<AdWindowManager> _windowManager;
    const std::shared_ptr<IAdNetwork> _adNetwork;

    AdSystemRuntimeStateHolder _holder;
    AdSystemGlobalStateManager _globalStateManager{_commonSettings, _systemSettings};
    AdSystemResourceManager _resourceManager{_commonSettings, _systemSettings, _holder};
    const AdSystemCommonLogic::Context _logicContext{_commonSettings, _systemSettings, _globalStateManager,
                                                     _resourceManager.Files, _holder};
    AdSystemInterstitialLogic _interstitialLogic{_logicContext};
    AdSystemRewardedLogic _rewardedLogic{_logicContext};
    const AdSystemAnalytics _analytics{_commonSettings, _systemSettings};
    LocalizationManager _localizationManager{_commonSettings};
    Engine::Ref<AdTicker> _helper;
};

}  // namespace Quenlor
