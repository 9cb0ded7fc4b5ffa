#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/tasks/Task.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "libs/ad_system/AdError.h"

namespace Rerorod {

struct RewardItem;

/// A source of ads of every kind. It is used on the main thread, and answers there.
class IAdvertisementProvider : public std::enable_shared_from_this<IAdvertisementProvider> {
public:
    /// Called once for each full-screen ad, with the placement's name. May be empty.
    using FinishAction = std::function<void(const std::string& source, bool success)>;
    using RewardItems = std::vector<std::shared_ptr<RewardItem>>;

    virtual ~IAdvertisementProvider() = default;

    virtual Engine::Task<> Init() = 0;
    virtual bool IsInitialized() const = 0;
    virtual void Destroy() {}
    /// When a scene ends. An ad that is still on is answered all the same.
    virtual void ClearState() {}

    virtual bool CanShowAd(AdType adType, const std::string& placementName) = 0;
    virtual bool IsRewardedVideoAvailable() { return CanShowAd(AdType::RewardedVideo, {}); }
    virtual bool IsInterstitialReady() { return CanShowAd(AdType::Interstitial, {}); }
    virtual void LoadInterstitial() {}
    /// A watched ad is announced as AdvertisementWatched before the action. The items serve analytics only.
    virtual void ShowAd(AdType adType, FinishAction onFinish, const std::string& source,
                        const RewardItems& rewardItems) = 0;

    virtual void TryLoadBanner() {}
    virtual bool IsBannerVisible() const { return false; }
    virtual void HideBanner() {}

    virtual void SetAdSegment(const std::string& /*segmentName*/, const std::string& /*segmentValue*/) {}
    virtual void OnAppPause(bool /*inPause*/) {}

protected:
    /// Reports the failure of an ad that goes with its provider. The caller hears of it in the next frame,
    /// when the game's state is whole again.
    static void FailLater(FinishAction onFinish, std::string source);
};

/// A provider that knows why its last ad of a kind could not be displayed, until it has loaded another.
class ILoadErrorProvider {
public:
    virtual ~ILoadErrorProvider() = default;
    virtual std::optional<Quenlor::AdError> InterstitialLoadError() const = 0;
    virtual std::optional<Quenlor::AdError> RewardedVideoLoadError() const = 0;
};

/// The provider of the maker's own ads. Before each of them it is told how things stand with the mediation.
class InHouseAdProvider : public IAdvertisementProvider {
public:
    /// Whether the next ad should be one of its own, although the mediation has one too.
    virtual bool ShouldShowNextAd(AdType adType) = 0;

    bool TrackInHistory = true;
    bool IsThirdPartyAdsAvailable = false;
    std::optional<Quenlor::AdError> LatestError;
};

/// A provider that is made of two.
class IAdvertisementProviderWrapper {
public:
    virtual ~IAdvertisementProviderWrapper() = default;
    virtual InHouseAdProvider& AdSystemProvider() const = 0;
    virtual IAdvertisementProvider& ThirdPartyProvider() const = 0;
};

}  // namespace Rerorod
