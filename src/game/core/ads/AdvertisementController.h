#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/Task.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/state/StateController.h"
#include "ql/core/EventBus.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/docs/TimeDelta.h"

namespace Quenlor {
class IAdSystem;
}

namespace Rerorod {

class IAdvertisementProvider;
struct AdsConfig;
struct AdvertisementControllerState;
struct AdvertisementWatched;
struct LevelFinished;
struct LoadFailed;
struct PlacementGroupInfo;
struct PlacementInfo;
struct PurchaseStateUpdated;
struct Tarvelgame_LevelStart;

/// Decides whether a placement may show an ad, has the provider show it, and remembers what was watched, what
/// it earned and how long the player has paid for being left alone. Placements go by their names in the
/// config; screens ask through the AdvertisementManager.
///
/// Daily limits count within an ad day: 24 hours from the first look at the clock after the last one ended.
class AdvertisementController : public StateController<AdvertisementControllerState> {
public:
    using FinishAction = std::function<void(const std::string& placementName, bool success)>;

    static constexpr const char* BannerPlacementName = "banner";
    static constexpr const char* SkipAdsPrefsKey = "skip_ads_enabled";
    static constexpr int32_t EndlessNoAdsThresholdDays = 365;
    static constexpr float UpdateInterval = 60;
    static constexpr double InterstitialEcpmMultiplier = 1.3;

    explicit AdvertisementController(GameState& owner);
    ~AdvertisementController() override;

    // The provider
    void TryCreateAdvertisementProvider();
    /// Ends in any case: when the provider fails or takes too long, the game goes on without ads.
    Engine::Task<> TryInitializeAdaptersAsync();
    /// Null before there is one.
    IAdvertisementProvider* ActiveProvider() const { return _advertisementProvider.get(); }
    void UseProvider(std::shared_ptr<IAdvertisementProvider> provider);
    bool AdvertisementAvailable() const;
    bool IsProviderInitialized() const;
    bool IsRewardedVideosAvailable() const;
    bool IsInterstitialReady() const;
    void TryLoadInterstitial();
    /// When a scene ends. An ad that is still on is answered all the same.
    void ResetAdCallbacks();

    // What a placement may do. One that the config does not know may do nothing.
    std::shared_ptr<const PlacementInfo> GetPlacementInfo(const std::string& placementName) const;
    std::shared_ptr<const PlacementGroupInfo> GetPlacementGroupInfo(const std::string& groupId) const;
    /// The placement's rules allow an ad, whether or not one is loaded.
    bool IsPlacementAvailable(const PlacementInfo& info, AdSkippedReason& reason) const;
    bool IsPlacementAvailable(const PlacementInfo& info) const;
    bool IsPlacementAvailable(const std::string& placement) const;
    bool IsPlacementAvailableForCurrentLevel(const std::string& placementName) const;
    bool IsAvailableAnyInterstitial() const;
    /// The placement is used up for today, or was used too short a time ago.
    bool IsPlacementCapped(const std::string& placementName) const;
    bool CanShowAd(const std::string& placement, AdSkippedReason& reason) const;
    int32_t GetRemainingAdCount(const std::string& placement) const;
    QL::TimeDelta GetRemainingCooldown(const std::string& placementName) const;
    /// For how long a limit alone keeps the player from the next ad; zero when it is something else.
    QL::TimeDelta GetTimeToNextAd(const std::string& placementName) const;
    /// An interstitial stands in for a rewarded video that is not loaded.
    AdType GetAvailableAdType(const std::string& placement) const;
    /// An interstitial also takes the place of a rewarded video that would earn less.
    AdType SwapAdTypeIfNeeded(AdType proposedAdType, const std::string& placementName) const;
    /// The largest number when no placement has that type.
    int32_t GetMinLevelWithAd(AdType type) const;
    /// A new draw for the day's use of that index, -1 being the next one. Empty when there are no rewards.
    std::vector<RewardItemInfo> GetPlacementReward(const std::string& placementName, int32_t level) const;
    bool ShouldShowLevelStartInter() const;

    /// When it gives true, the action is called once, when the ad is over; else never.
    bool TryShowAd(const std::string& placementName, FinishAction onFinish);
    bool NextInterstitialWillBeSkipped() const { return _skipNextInterstitial; }

    // The banner
    bool IsBannerEnabledByConfig() const;
    bool IsBannerEnabled() const { return IsBannerEnabledByConfig() && !IsNoAdsActive(); }
    void TryLoadBanner();
    void ShowBanner() { TryShowAd(BannerPlacementName, nullptr); }
    void HideBanner();
    /// The banner makes way for the testers' console.
    void OnDebugPanelVisibilityChanged(bool isVisible);

    // The ad day
    QL::EventBus<> OnResetDayInfo;
    /// Begins a new ad day when it is due.
    void UpdateState();
    /// Counts no more when the level doesn't open.
    void CountLevelStart();
    void TryLogAdShopOpening();
    bool IsAdShopShownToday() const;
    void LogAdWatchedLevel(const std::string& source);
    int32_t GetPlacementDailyUseCount(const std::string& placement) const;
    int32_t GetPlacementDailyWatchCount(const std::string& placement) const;
    bool IsPlacementShownToday(const std::string& name) const {
        return GetPlacementDailyWatchCount(name) > 0;
    }

    // Over all ad days
    int32_t GetPlacementTotalWatchCount(const std::string& placement) const;
    int32_t GetAdWatchCount(AdType type) const;
    int32_t GetAdWatchStartCount(AdType type) const;
    Runtime::DateTime GetLastWatchTime(AdType type) const;
    int32_t TotalAdWatchedCount() const;
    int32_t TotalAdInterstitialWatchedCount() const;
    bool InterstitialWasWatched() const { return TotalAdInterstitialWatchedCount() > 0; }
    int32_t LevelsSinceLastRewardVideo() const;
    void TrySetSponsorAdUnlockedTime(const std::string& sponsorAdPlacement);
    Runtime::DateTime SponsorAdUnlockedTime() const;

    // What a thousand ads earn, going by the best one that the player has seen
    double PlayerEcpm() const;
    double PlayerAdRewardEcpm() const;
    double PlayerInterstitialEcpm() const;
    static double CalculateEcpmForAdType(AdType adType, double revenue);

    // Time without interstitials and banner
    bool IsNoAdsActive() const;
    bool IsEndlessNoAdsActive() const;
    /// Saving is left to whoever gives the reward.
    void AddNoAdsTime(QL::TimeDelta noAdsTime);
    void LogNoAdsShownTime();
    Runtime::DateTime GetNoAdsLastShownDate() const;

    // The maker's own ads
    bool IsAdSystemEnabled() const;
    static Quenlor::IAdSystem* AdSystem();
    void SaveAdSystemState(const std::string& json);

    // For testers
    static bool SkipAdsTestMode();
    static void SwitchSkipAdsMode();
    void Cheat_SelectAdProvider(bool useFake);
    void ForceSetPlayerEcpm(double ecpm);
    void ForceSetPlayerRewardedEcpm(double ecpm);
    void ForceSetPlayerInterstitialEcpm(double ecpm);
    /// Interstitials show although they are switched off, or not meant for the country.
    bool InterstitialsTestMode = false;
    bool AdNetworkTestMode = false;
    bool AdNetworkDebugMode = false;
    bool IsLoadInterstitialCalled = false;

    /// From the end of a level until the main screen has answered it with an offer.
    bool ShownInterstitialAfterLevel = false;

    Runtime::DateTime CurrentTime() const;

    void Init() override { TryRefreshConfig(); }
    void TryRefreshConfig() override;
    void PostLoad() override;
    void Reset() override;
    /// The ad day ends with the clock, whatever the updater does: its seconds stand still while the computer
    /// sleeps.
    void Update() override { UpdateDay(); }
    void OnClockSetBack(Runtime::TimeSpan by) override;
    void OnAppFocus(bool inFocus) override;
    void OnAppPause(bool inPause) override;

private:
    friend class AdPlacementRules;

    void UpdateDay();
    void OnAdShown(const AdvertisementWatched& ad);
    void CountUse(const AdvertisementWatched& ad);
    void CountRevenue(AdType adType, double revenue);
    void OnLevelStart(const Tarvelgame_LevelStart&);
    void OnLoadFailed(const LoadFailed&);
    void OnLevelFinished(const LevelFinished& event);
    void OnPurchaseStateUpdated(const PurchaseStateUpdated& event);
    void SetupUserProperties();
    void SendViewsAnalytics(const AdvertisementWatched& ad);
    void LogAdStart(AdType adType, const std::string& placementName) const;
    /// The in-house ad system, once it has taken the counting over; else null.
    Quenlor::IAdSystem* CountingAdSystem() const;

    std::shared_ptr<IAdvertisementProvider> _advertisementProvider;
    std::shared_ptr<const AdsConfig> _adsConfig;
    QL::IntervalAsyncUpdater _updater;
    int32_t _daysSinceLastPlayed = 0;
    bool _isLevelOpening = false;
    bool _skipNextInterstitial = false;
    bool _needToRestoreBanner = false;
    AdType _lastShownAd = AdType::RewardedVideo;
    int32_t _rewardedAdSwapCounter = 0;  // ads of that type in a row
};

}  // namespace Rerorod
