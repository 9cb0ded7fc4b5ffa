#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/device/SystemLanguage.h"
#include "libs/ad_system/AdError.h"
#include "ql/core/EventBus.h"
#include "ql/json/JsonValue.h"

namespace Quenlor {

struct DebugContainer;

/// The maker's own ads, which take turns with those of the mediation and stand in when that has none. It
/// keeps the history of both. A show operation that answers true ends later with one closed event.
class IAdSystem {
public:
    using Properties = QL::JsonValue::Object;
    using Error = std::optional<AdError>;

    virtual ~IAdSystem() = default;

    /// With whether an ad was shown, and whether the reward was earned.
    QL::EventBus<bool> OnInterstitialAdClosedEvent;
    QL::EventBus<bool> OnRewardedVideoClosedEvent;

    virtual void LoadGlobalState(const std::string& json) = 0;
    virtual void Init() = 0;
    virtual void Destroy() = 0;

    virtual int32_t TotalAdWatchedCount() const = 0;
    virtual int32_t TotalAdInterstitialWatchedCount() const = 0;
    virtual int32_t TotalAdRewardedWatchedCount() const = 0;
    virtual bool IsAdNetworkReadyToUse() const = 0;
    virtual bool IsAdNetworkServiceAvailable() const = 0;

    virtual void LoadInterstitial() = 0;
    virtual bool IsInterstitialReady() = 0;
    virtual bool IsRewardedVideoReady() = 0;
    /// Whether it is the turn of the maker's own.
    virtual bool ShouldShowNextInterstitial() = 0;
    virtual bool ShouldShowNextRewardedVideo() = 0;
    virtual bool TryShowInterstitial(const std::string& placementName, bool trackInHistory,
                                     bool isThirdPartyAdsAvailable, Error error) = 0;
    virtual bool TryShowRewardedVideo(const std::string& placementName, bool trackInHistory,
                                      bool isThirdPartyAdsAvailable,
                                      std::function<Properties()> eventProperties, Error error) = 0;

    // What the game has shown through the mediation
    virtual void TrackThirdPartyInterstitialWatched(const std::string& placementName) = 0;
    virtual void TrackThirdPartyRewardedWatched(const std::string& placementName) = 0;
    virtual void SendThirdPartyInterstitialWatchEvents(const std::string& placementName,
                                                       Properties impressionData, Error error) = 0;
    virtual void SendThirdPartyRewardedWatchEvents(const std::string& placementName,
                                                   Properties impressionData, Error error) = 0;
    virtual void MigrateUserProperties(int32_t adInterstitialWatched, int32_t adRewardedWatched,
                                       int32_t totalWatched) = 0;

    virtual void RegisterIAP(double price) = 0;
    virtual void RegisterDLC(const std::string& id) = 0;
    virtual void OverrideLanguage(Engine::SystemLanguage language) = 0;

    // For testers
    virtual void ForceShowInterstitial(const std::string& id) = 0;
    virtual void ForceShowRewardedVideo(const std::string& id) = 0;
    virtual void ForceShowAdNetworkInterstitialAd() = 0;
    virtual void ForceShowAdNetworkRewardedAd() = 0;
    virtual DebugContainer CollectDebugInfo() = 0;
};

}  // namespace Quenlor
