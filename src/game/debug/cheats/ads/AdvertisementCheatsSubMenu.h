#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Tells which provider has which ads ready, and shows our own ad network's out of turn.
class AdvertisementCheatsSubMenu final : public CheatsGroup {
public:
    AdvertisementCheatsSubMenu();

    static void ForceShowAdNetworkInterstitialAd();
    static void ForceShowAdNetworkRewardedAd();

    // No row has these.
    /// The name of its class; empty without one.
    static std::string AdvertisementProvider();
    static bool AdNetworkEnabled();
    static bool AdNetworkReadyToUse();
    static bool& AdNetworkTestMode();
    static bool& AdNetworkDebugMode();
    static std::string InternetReachability();
    static std::string IsAdNetworkServiceAvailable();

private:
    void AddFlag(const std::string& name, Condition isSet);
};

}  // namespace Rerorod
