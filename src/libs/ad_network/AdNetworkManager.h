#pragma once

#include "libs/ad_common/AdWindowManager.h"
#include "libs/ad_network/NetworkParts.h"
#include "libs/ad_network/cache/CacheManager.h"
#include "libs/ad_network/config/RemoteConfigLoader.h"

namespace Quenlor::Ostrel {

/// The network as its host sees it. It serves once the maker's remote switch has said so, which it asks once
/// in its life. A show borrows the ad window, and fills it with the ad that lies ready, or else with one that
/// is fetched while the window shows its loader.
class AdNetworkManager : public IAdNetwork {
public:
    /// The player cannot leave the loader: after so many seconds the show gives up.
    static constexpr double LoadingTimeLimit = 15;

    AdNetworkManager(std::unique_ptr<NetworkParts> parts, std::unique_ptr<IExchangeClient> exchange,
                     AdWindowSettings windowSettings);
    ~AdNetworkManager() override;

    bool IsReadyToUse() const override { return _parts->ConfigProvider.IsConfigAvailable(); }
    std::string ServiceKey() const override { return AdNetworkSettings::UseEpomService ? "epom" : "derozev"; }
    void ShowInterstitialAd(const std::string& placementName, AdFinishCallback onAdFinish) override;
    void ShowRewardedAd(const std::string& placementName, AdFinishCallback onAdFinish) override;
    bool IsServiceAvailable(bool force) override;
    bool IsInterstitialAdAvailable() const override { return HasAd(CacheItemCategory::Interstitial); }
    bool IsRewardedAdAvailable() const override { return HasAd(CacheItemCategory::Rewarded); }
    void RegisterIAP(double price) override { _parts->Analytics.SendRegisterIAPEvent(price); }
    void RegisterDLC(const std::string& id) override { _parts->Analytics.SendRegisterDLCEvent(id); }
    void OverrideLanguage(Engine::SystemLanguage language) override {
        _parts->Localization.OverrideLanguage(language);
    }

private:
    struct Show;
    using ShowPtr = std::shared_ptr<Show>;

    bool IsEnabled() const { return _parts->RuntimeState.State.Status == AdNetworkStatus::Enabled; }
    bool HasAd(CacheItemCategory category) const { return IsEnabled() && _cache.HasCachedItem(category); }
    void OnIpResolved(const std::string& ip) { _parts->Context.Settings.OnIpResolved(ip); }
    Engine::Task<> ApplyRemoteConfig();
    AdNetworkStatus DetectNetworkStatus(const RemoteConfig& remoteConfig) const;

    void StartShow(AdRequestType type, const std::string& placementName, AdFinishCallback onAdFinish);
    void FillWindow(const ShowPtr& show);
    Engine::Task<> FetchAndShow(ShowPtr show);
    Engine::Task<AdOutcome> Fetch(AdRequestType type, AdRequest request);
    void ShowAdUnit(const ShowPtr& show, const CompleteAdResponse& ad);
    void Fail(Show& show, CloseReason reason);
    void Finish(Show& show, CloseReason reason, const AdData& data);
    void HandleAdFinishError(const Show& show, CloseReason reason, const AdData& data, bool isCacheUsed);

    const std::unique_ptr<NetworkParts> _parts;
    const std::unique_ptr<IExchangeClient> _exchange;
    const QL::PrefixedLog _log;
    CacheManager _cache;
    const AdWindowSettings _windowSettings;
    const std::shared_ptr<AdWindowManager> _windowManager;
    RemoteConfigLoader _remoteConfigLoader;
    std::weak_ptr<Show> _lastShow;
};

}  // namespace Quenlor::Ostrel
