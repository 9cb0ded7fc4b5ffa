#pragma once

#include <doctest/doctest.h>

#include <utility>

#include "libs/ad_common/AdWindowManager.h"
#include "libs/ad_common/IAdNetwork.h"
#include "libs/ad_system/AdSystemFactory.h"
#include "libs/ad_system/DebugContainer.h"
#include "support/AdScreen.h"

using namespace Quenlor;

/// Ends each show at once, in the same way.
struct ScriptedNetwork : IAdNetwork {
    bool IsReadyToUse() const override { return true; }
    std::string ServiceKey() const override { return "epom"; }
    void ShowInterstitialAd(const std::string& placement, AdFinishCallback finish) override {
        ShowRewardedAd(placement, finish);
    }
    void ShowRewardedAd(const std::string& placement, AdFinishCallback finish) override {
        ++Shows;
        finish(Outcome, {.PlacementName = placement, .CompanyId = "acme"});
    }
    bool IsServiceAvailable(bool) override { return true; }
    bool IsInterstitialAdAvailable() const override { return false; }
    bool IsRewardedAdAvailable() const override { return false; }
    void RegisterIAP(double price) override { Heard += Runtime::Format("{0} ", price); }
    void RegisterDLC(const std::string& id) override { Heard += id + " "; }
    void OverrideLanguage(Engine::SystemLanguage language) override { Heard += Runtime::ToText(language); }

    CloseReason Outcome = CloseReason::Completed;
    int Shows = 0;
    std::string Heard;
};

/// An app that has nothing but the ad system. Its settings may be changed until it starts.
struct Host : AdScreen {
    Host() {
        Settings.GameTimeCallback = [this] { return Date; };
        Settings.SendInternalAdWatchEvents = Settings.SendThirdPartyAdWatchEvents = true;
        Settings.AmplitudeLogEventCallback = [this](const std::string&,
                                                    const QL::JsonValue::Object& parameters) {
            Reports.emplace_back(parameters);
        };
    }

    /// Also anew; with a config in place of the one that ships.
    IAdSystem& Start(const std::string& builtInConfig = "") {
        if (!builtInConfig.empty()) Engine::Resources::Shared().Add("AdSystem/adconfig.json", builtInConfig);
        const AdCommonSettings common;
        System = AdSystemFactory::Create(common, Settings, Network, {},
                                         AdWindowManagerFactory::Create(common, {}));
        System->OnInterstitialAdClosedEvent.Subscribe(this, {this, &Host::OnInterstitialClosed});
        System->OnRewardedVideoClosedEvent.Subscribe(this, {this, &Host::OnRewardedClosed});
        System->Init();
        return *System;
    }
    bool Interstitial() { return System->TryShowInterstitial("pause", true, false, {}); }
    bool Rewarded() { return System->TryShowRewardedVideo("coins", true, false, nullptr, {}); }
    /// Gives the creative's id.
    std::string WatchInterstitial() {
        REQUIRE(Interstitial());
        PressBack();
        return Reports.back().GetStr("creative_id").value();
    }
    std::string TakeEnds() { return std::exchange(_ends, {}); }

    AdSystemSettings Settings;
    /// A Saturday.
    Runtime::DateTime Date{2024, 3, 9, 14, 30};
    const std::shared_ptr<ScriptedNetwork> Network = std::make_shared<ScriptedNetwork>();
    std::shared_ptr<IAdSystem> System;
    std::vector<QL::JsonValue> Reports;

private:
    void OnInterstitialClosed(bool wasShown) { _ends += wasShown ? "shown;" : "not shown;"; }
    void OnRewardedClosed(bool isEarned) { _ends += isEarned ? "reward;" : "no reward;"; }

    std::string _ends;
};
