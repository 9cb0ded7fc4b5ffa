#pragma once

#include <functional>
#include <string>

#include "engine/device/SystemLanguage.h"
#include "libs/ad_common/CloseReason.h"

namespace Quenlor {

/// What is known of a network's ad when it has ended: who advertised, or what went wrong.
struct AdData {
    static AdData ErrorForPlacement(std::string adType, std::string placementName) {
        return {.AdType = std::move(adType), .PlacementName = std::move(placementName)};
    }

    /// "Interstitial" or "RewardedVideo".
    std::string AdType = {};
    std::string PlacementName = {};
    std::string CompanyId = {};
    std::string AdSetId = {};
    std::string CreativeType = {};
    std::string Url = {};
    std::string ErrorName = {};
    std::string ErrorDetails = {};
    std::string Request = {};
    std::string Response = {};
    bool IsClicked = false;
};

using AdFinishCallback = std::function<void(CloseReason reason, const AdData& data)>;

/// The maker's ad network, which fetches ads from an exchange and shows them in the shared ad window. Every
/// show ends with exactly one call of its callback, after the window was released; a refusal calls back
/// before the show returns. Start a show only when the last one has ended. A host that destroys the window
/// has ended the show itself, and hears no more of it.
class IAdNetwork {
public:
    virtual ~IAdNetwork() = default;

    /// The app is known to the network on this platform.
    virtual bool IsReadyToUse() const = 0;
    /// Names the exchange.
    virtual std::string ServiceKey() const = 0;

    virtual void ShowInterstitialAd(const std::string& placementName, AdFinishCallback onAdFinish) = 0;
    virtual void ShowRewardedAd(const std::string& placementName, AdFinishCallback onAdFinish) = 0;

    /// What was last seen of the exchange; it is looked at again when that is old, or on `force`.
    virtual bool IsServiceAvailable(bool force) = 0;
    /// An ad lies ready on the device.
    virtual bool IsInterstitialAdAvailable() const = 0;
    virtual bool IsRewardedAdAvailable() const = 0;

    virtual void RegisterIAP(double price) = 0;
    virtual void RegisterDLC(const std::string& id) = 0;
    virtual void OverrideLanguage(Engine::SystemLanguage language) = 0;
};

}  // namespace Quenlor
