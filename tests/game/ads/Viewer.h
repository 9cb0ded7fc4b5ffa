#pragma once

#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/ads/AdvertisementState.h"
#include "services/Services.h"
#include "services/ad_mediation/AdMediationStandIn.h"
#include "support/QuietPlayer.h"

using namespace Rerorod;

/// A player whose game has the test's own placements in front of those that ship.
struct Viewer : QuietPlayer {
    explicit Viewer(const std::string& placements = "", std::function<void()> prepare = {},
                    std::vector<std::string> arguments = {})
        : QuietPlayer({.Arguments = std::move(arguments), .Prepare = [=] {
                           EditConfig("Main/AdsConfig", "<placements>", "<placements>" + placements);
                           if (prepare) prepare();
                       }}) {}

    static AdvertisementController& Ads() { return *State().AdvertisementController; }
    static AdvertisementManager& Manager() { return *GameState::TryGetManager<AdvertisementManager>(); }
    static AdvertisementControllerState& Saved() {
        return dynamic_cast<AdvertisementControllerState&>(*Ads().Save());
    }
    static Services::AdMediationStandIn& Mediation() {
        return Services::Script<Services::AdMediationStandIn>();
    }

    bool Ask(const std::string& placement) {
        return Ads().TryShowAd(placement,
                               [this](const std::string&, bool success) { Answers += success ? "+" : "-"; });
    }
    void Watch(const std::string& placement) {
        REQUIRE(Ask(placement));
        Wait(3.6);
    }

    /// A sign for each ad that has ended.
    std::string Answers;
};

inline constexpr const char* PlainPlacements = R"(
    <placement name="video" enabled="true" type="RewardedVideo" daily_limit="9"/>
    <placement name="pause" enabled="true" type="Interstitial" daily_limit="9"/>
    <placement name="banner" enabled="true" type="Banner" daily_limit="99"/>)";
