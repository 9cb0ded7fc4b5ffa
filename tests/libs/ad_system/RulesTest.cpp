#include "engine/templates/TemplateLibrary.h"
#include "libs/ad_network/example/AdNetworkBuilder.h"
#include "libs/ad_system/AdSystemExampleSceneHandler.h"
#include "libs/ad_system/Host.h"

static std::string TwoPicturesWith(const std::string& rules) {
    return "{" + rules + R"(, "Interstitials": [{"Id": "a", "AppId": "app.a", "Image": "fernly.jpg"},
                                               {"Id": "b", "Image": "wobblestack.jpg"}]})";
}

TEST_CASE("the maker's ads take turns with the mediation's") {
    struct Case {
        const char* Who;
        float Spent;
        bool IsOnline;
        const char* Turns;
    };
    for (const Case& test :
         {Case{"anybody", 0, true, "..a.b.a"}, Case{"a payer", 10, true, "..a...b"},
          Case{"a whale", 10.01f, true, "abababa"}, Case{"offline", 0, false, "ababa.."}}) {
        INFO(test.Who);
        Host host;
        host.IsOnline = test.IsOnline;
        host.Settings.IsPlayerPayerCallback = [&] { return test.Spent > 0; };
        host.Settings.TotalMoneySpentCallback = [&] { return test.Spent; };
        IAdSystem& ads = host.Start(TwoPicturesWith(
            R"("WhaleRevenue": 10, "InterstitialRules": {"Normal": {"NextShowCount": 2}, "Paying": {"NextShowCount": 4}})"));
        std::string turns;
        while (turns.size() < 7) {
            const bool isOwn = ads.ShouldShowNextInterstitial() && ads.IsInterstitialReady();
            turns += isOwn ? host.WatchInterstitial() : ".";
            if (!isOwn) ads.TrackThirdPartyInterstitialWatched("pause");
        }
        CHECK(turns == test.Turns);
        CHECK(ads.TotalAdWatchedCount() == (test.IsOnline ? 7 : 2));
    }
}

TEST_CASE("limits hold for a day and for a week that begins on Monday, across starts") {
    Host host;
    host.Start(TwoPicturesWith(R"("InterstitialRules": {"Normal": {"DailyLimit": 2, "WeeklyLimit": 3}})"));
    host.System->MigrateUserProperties(10, 20, 300);
    std::string days;
    for (int day = 0; day < 8; ++day, host.Date = host.Date.AddDays(1)) {
        for (host.Start(); host.System->IsInterstitialReady();) days += host.WatchInterstitial();
        days += "|";
    }
    CHECK(days == "ab|a|ab|a|||||");
    CHECK(host.System->TotalAdInterstitialWatchedCount() == 16);
    CHECK(host.System->TotalAdWatchedCount() == 336);
    CHECK(!host.Interstitial());
    CHECK(host.Console.Contains("interstitial for placement 'pause' is not ready"));
}

TEST_CASE("a host that saves gets the history, and a broken one changes nothing") {
    Host host;
    std::string saved;
    host.Settings.SaveCallback = [&](const std::string& json) { saved = json; };
    host.Start().TrackThirdPartyRewardedWatched("coins");
    const std::string entry = R"([{"Id":"","IsThirdParty":true,"IsOffline":false,"Placement":"coins"}])";
    CHECK(saved.starts_with(R"({"CurrentDay":1709942400,)"));
    CHECK(saved.find(R"("RewardedHistory":{"CurrentDayEntries":)" + entry + R"(,"CurrentWeekEntries":)" +
                     entry) != std::string::npos);

    CHECK(host.Start().TotalAdWatchedCount() == 0);
    host.System->LoadGlobalState(saved);
    host.System->LoadGlobalState(saved.substr(0, 90));
    CHECK(host.System->TotalAdRewardedWatchedCount() == 1);
    CHECK(host.Errors() == 1);
}

TEST_CASE("nothing is shown of an installed app, nor by a system that is switched off") {
    Host host;
    bool isOn = true;
    host.Settings.IsFeatureEnabledCallback = [&] { return isOn; };
    host.Settings.IsAppInstalledCallback = [](const std::string& app) { return app == "app.a"; };
    host.Start(TwoPicturesWith(R"("Version": "1")"));
    CHECK(host.WatchInterstitial() + host.WatchInterstitial() == "bb");
    isOn = host.IsOnline = false;
    CHECK(!host.System->ShouldShowNextInterstitial());
    CHECK(!host.System->IsInterstitialReady());
    CHECK(!host.Interstitial());
    CHECK(host.Errors() == 0);
}

TEST_CASE("each source of ads has its report") {
    Host host;
    bool hasNetwork = false;
    std::string properties, milestones;
    host.Settings.IsAdNetworkEnabledCallback = [&] { return hasNetwork; };
    host.Settings.SetUserPropertyCallback = [&](const std::string&, const std::string& value) {
        properties += value + " ";
    };
    host.Settings.AppsFlyerLogEventCallback = [&](const std::string& name, const auto&) {
        milestones += name + " ";
    };
    IAdSystem& ads = host.Start();

    ads.TryShowInterstitial("pause", true, false, AdError{"204", "no fill"});
    host.Tap("Link");
    host.PressBack();
    CHECK(Engine::Device::Shared().OpenedUrls == std::vector<std::string>{"https://example.com/?app=fernly"});
    CHECK(
        host.Reports.back().ToString() ==
        R"({"daily_watch_count":1,"ad_type":"Interstitial","ad_placement":"pause","creative_id":"fernly",)"
        R"("creative_type":"Image","ad_module":true,"ad_module_version":"6.4.0","Click":true,"loading_error":false,)"
        R"("ad_config_version":"1","daily_count":1,"weekly_count":1,"ad_network_turn":false,)"
        R"("ad_network_state":"IRONSOURCE_UNAVAILABLE","ad_network_source":"ad_module","offline_mode":false,)"
        R"("is_error_code":"204","is_error_description":"no fill"})");
    CHECK(properties == "1 1 1 0 0 0 unknown ");

    hasNetwork = true;
    ads.TryShowRewardedVideo("coins", true, true,
                             [] { return IAdSystem::Properties{{"ad_placement", "x"}, {"soft", 50}}; }, {});
    CHECK(
        host.Reports.back().ToString() ==
        R"({"daily_watch_count":1,"ad_type":"RewardedVideo","ad_placement":"coins","creative_type":"",)"
        R"("ad_company_id":"acme","ad_set_id":"","ad_module":true,"ad_module_version":"6.4.0","ad_network":true,)"
        R"("ad_network_version":"2.5.0","Click":false,"daily_count":1,"weekly_count":1,"ad_network_turn":false,)"
        R"("ad_network_state":"UNKNOWN","ad_network_source":"epom","soft":50})");

    for (int i = 0; i < 6; ++i) {
        ads.TrackThirdPartyInterstitialWatched("level");
        ads.SendThirdPartyInterstitialWatchEvents("level", {{"revenue", 2}}, {});
    }
    CHECK(host.Reports.back().ToString() ==
          R"({"daily_watch_count":6,"ad_type":"Interstitial","ad_placement":"level","ad_module":false,)"
          R"("ad_module_version":"6.4.0","ad_network_turn":false,"ad_network_state":"IRONSOURCE_TURN",)"
          R"("offline_mode":false,"revenue":2})");
    CHECK(milestones == "ad_interstitial_1 ad_interstitial_5 ");
}

TEST_CASE("the example scene shows an ad for each of its buttons") {
    AdScreen screen;
    const auto scene = Engine::Templates().Build("AdSystem/ExampleScene");
    const auto status = [&](const char* line) {
        return scene->Find("Status")->Find(line)->GetComponent<Engine::Text>()->Value;
    };
    screen.Tap("Show interstitial");
    screen.PressBack();
    screen.Tap("Show video");
    screen.Wait(8.5);
    screen.Tap("Safe/Close");
    CHECK(status("Type") == "Config type = 'local'");
    CHECK(status("Interstitials") == "TotalAdInterstitialWatchedCount = 1");
    CHECK(status("Rewarded") == "TotalAdRewardedWatchedCount = 1");
    CHECK(Engine::Preferences::Shared().Has("com.ql.adsystem_state"));
    CHECK(screen.Console.Lines.size() == 2);
}

TEST_CASE("the example scene builds an ad network for its platform") {
    AdScreen screen;
    const auto scene = Engine::Templates().Build("AdSystem/ExampleScene");
    scene->GetComponent<AdSystemExampleSceneHandler>()->Platform = "QA";
    scene->GetComponent<AdNetworkBuilder>()->Addresses.Cdn = "https://cdn.test";
    screen.Servers->Answer("https://cdn.test/*", {.Body = R"({"is_enabled":true})"});
    screen.Wait(1);
    REQUIRE(screen.Servers->Requests.size() == 1);
    CHECK(screen.Servers->Requests[0].Url.ends_with("/configs/Orvanta_QA.json"));
}

TEST_CASE("what is switched off hears nothing: neither the device nor the network") {
    Host host;
    bool isOn = false;
    int questions = 0;
    host.Settings.IsFeatureEnabledCallback = host.Settings.IsAdNetworkEnabledCallback = [&] { return isOn; };
    Engine::Device::Shared().Reachability = [&] {
        ++questions;
        return Engine::NetworkReachability::LocalNetwork;
    };
    IAdSystem& ads = host.Start();
    for (const bool state : {false, true}) {
        isOn = state;
        ads.RegisterIAP(1.99);
        ads.RegisterDLC("garden");
        ads.OverrideLanguage(Engine::SystemLanguage::German);
        host.Wait(1);
        CHECK((questions > 0) == isOn);
        CHECK(host.Network->Heard == (isOn ? "1.99 garden German" : ""));
    }
}
