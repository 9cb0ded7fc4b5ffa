#include "Advertiser.h"
#include "engine/audio/AudioMixer.h"
#include "engine/templates/TemplateLibrary.h"
#include "libs/ad_network/example/AdNetworkExampleSceneHandler.h"

TEST_CASE_FIXTURE(Advertiser, "an ad that lies ready is shown at once, counted, tapped and replaced") {
    Servers->Answer(InterstitialRequest, {.Body = Ad("kite")});
    Servers->Answer(InterstitialRequest, {.Body = Ad("boat")});
    Start();
    CHECK(Asked("cdn.test") == Lines{"https://cdn.test/quenlor-ads-prod/configs/Orvanta_Android.json"});
    CHECK(Network->IsServiceAvailable(false));
    CHECK(Network->IsInterstitialAdAvailable());
    CHECK_FALSE(Network->IsRewardedAdAvailable());
    CHECK(Asked("/shown/").empty());

    ShowInterstitial();
    CHECK(Shows("Creative/Picture"));
    CHECK(Asked("/shown/") == Lines{"https://ads.test/shown/kite"});
    PressBack();
    Tap("Controls/Link");
    CHECK(Asked("/tapped/") == Lines{"https://ads.test/tapped/kite"});
    CHECK(Engine::Device::Shared().OpenedUrls == Lines{"market://kite"});
    Wait(9);
    CHECK_FALSE(CanClose());
    CHECK(WatchToTheEnd() == "kite");

    CHECK(TakeEnds() == "Completed");
    CHECK(Lines{LastData.AdType, LastData.PlacementName, LastData.CompanyId, LastData.CreativeType} ==
          Lines{"Interstitial", "pause", "spring", "Image"});
    CHECK(
        Analytics->Named("ad_watched") ==
        Lines{
            R"({"ad_type":"Interstitial","company_id":"spring","creative_id":"kite","custom_creative_id":"",)"
            R"("click":true,"from_cache":true,"placement_id":"7","ad_network_source":"epom"})"});
    ShowInterstitial();
    CHECK(WatchToTheEnd() == "boat");
    CHECK(Errors() == 0);
}

TEST_CASE_FIXTURE(Advertiser, "without one in the cache the loader shows while a video is fetched whole") {
    Settings.IsPreloadEnabled = false;
    Servers->Answer(RewardedRequest, {.Body = Ad("kite", "videos, images")});
    Start();
    for (int time = 0; time < 2; ++time) {  // the second finds the first one's downloads finished
        ShowRewarded();
        CHECK(Shows("Loader"));
        Wait(2);
        CHECK(Shows("Creative/Video"));
        CHECK_FALSE(CanClose());
        WatchToTheEnd();
        CHECK(TakeEnds() == "Completed");
    }
    CHECK(Asked("kite.mp4").size() == 1);
    for (const char* step : {"exchange_request_time", "app_icon_request_time", "end_card_request_time",
                             "full_request_time", "video_request_time", "video_prepare_time"})
        CHECK(Has(Analytics->Named("ad_watched").at(0), step));
    CHECK(Errors() == 0);
}

TEST_CASE_FIXTURE(Advertiser, "a picture that comes as a rewarded ad can be closed, but not at once") {
    Servers->Answer(RewardedRequest, {.Body = Ad("kite")});
    Start();
    ShowRewarded();
    Wait(9);
    CHECK_FALSE(CanClose());
    WatchToTheEnd();
    CHECK(TakeEnds() == "Completed");
}

TEST_CASE("the remote switch decides whether the network serves") {
    const struct {
        Engine::ScriptedAnswer Switch;
        const char* Status;
    } cases[] = {
        {{.Body = R"({"IS_ENABLED":true,"start_session":-1})"}, "Enabled"},
        {{.Body = R"({"is_enabled":true,"start_session":1})"}, "DisabledBySessionLimit"},
        {{.Body = "{}"}, "DisabledByConfig"},
        {{.Body = "null"}, "ConfigUnavailable"},
        {{.Body = R"({"is_enabled":true,"start_session":"soon"})"}, "ConfigUnavailable"},
        {{.Status = 404}, "ConfigUnavailable"},
        {{.Body = "{}", .StopAfter = 1, .Stalls = true}, "ConfigNotYetReady"},
    };
    for (const auto& [answer, status] : cases) {
        INFO(answer.Body);
        Advertiser app;
        app.Servers->Answer("*/configs/*", answer);
        app.Servers->Answer(Advertiser::InterstitialRequest, {.Body = Advertiser::Ad("kite")});
        app.Start();
        const bool isEnabled = status == std::string("Enabled");
        CHECK(Runtime::ToText(app.Parts->RuntimeState.State.Status) == status);
        CHECK(app.Network->IsInterstitialAdAvailable() == isEnabled);
        CHECK(app.Network->IsServiceAvailable(false) == isEnabled);
        app.ShowInterstitial();
        CHECK(app.TakeEnds() == (isEnabled ? "" : "DisabledByConfig"));
    }
}

TEST_CASE("whatever the exchange does, the caller hears back once and the window goes") {
    const std::string picture = Advertiser::Ad("kite");
    const std::string video = Advertiser::Ad("kite", "videos");
    const auto changed = [](const std::string& ad, const char* from, const char* to) {
        return Engine::ScriptedAnswer{.Body = Runtime::ReplaceAll(ad, from, to)};
    };
    const struct {
        Engine::ScriptedAnswer Answer;
        const char* Reason;
        const char* ErrorName = "";
    } cases[] = {
        {{.Status = 204}, "NotAvailable"},
        {{.Body = picture, .StopAfter = 9, .Stalls = true}, "NotAvailable"},
        {{.Status = 500}, "Error_ErrorResponse", "ServerError: 500"},
        {{.Error = "Cannot connect"}, "Error_ErrorResponse", "ServerError: 0"},
        {{.Body = "<html>"}, "Error_ErrorResponse", "ServerError: 200"},
        {{.Body = "null"}, "Error_ErrorResponse", "ServerError: 200"},
        {changed(picture, "native", "Native"), "Error_ErrorResponse", "ServerError: 200"},
        {changed(picture, ":7", R"(:"seven")"), "Error_ErrorResponse", "ServerError: 200"},
        {{.Body = Advertiser::Ad("kite", "")}, "Error_InvalidResponse"},
        {changed(picture, "impression", "click"), "Error_InvalidResponse"},
        {changed(picture, R"("icons":[)", R"("icons":[null,)"), "Error_InvalidResponse"},
        {changed(picture, R"("images")", R"("videos":[],"images")"), "Error_InvalidResponse"},
        {changed(picture, "kite.png", "no-picture"), "Error_InvalidResponse"},
        {changed(picture, "ads.test/kite-icon", "nowhere.test/"), "Error_AppIconRequestError"},
        {changed(video, "https://ads.test/kite.mp4", "/etc/passwd"), "Error_VideoError", "ConnectionError"},
        {changed(video, "kite.mp4", "no-video.png"), "Error_VideoError"},
    };
    for (const auto& [answer, reason, errorName] : cases) {
        INFO(answer.Status, answer.Body);
        Advertiser app;
        app.Settings.IsPreloadEnabled = false;
        app.Servers->Answer(Advertiser::InterstitialRequest, answer);
        app.Start();
        app.ShowInterstitial();
        app.Wait(AdNetworkManager::LoadingTimeLimit + 1);
        CHECK(app.TakeEnds() == reason);
        CHECK(app.LastData.ErrorName == errorName);
        CHECK(app.LastData.PlacementName == "pause");
        CHECK_FALSE(app.Analytics->Named("ad_failed").empty());
        app.Wait(100);
        CHECK(app.TakeEnds().empty());
    }
}

TEST_CASE_FIXTURE(Advertiser, "a show that cannot go on ends with one call") {
    Settings.IsPreloadEnabled = false;
    SUBCASE("offline") {
        Start();
        IsOnline = false;
        ShowRewarded();
        CHECK(TakeEnds() == "NotAvailable");
        CHECK(LastData.ErrorName == "NoConnection");
    }
    SUBCASE("an exception in the request") {
        Settings.IsAdvertisingTrackingEnabledCallback = []() -> bool {
            throw std::runtime_error("no consent form");
        };
        Start();
        ShowRewarded();
        CHECK(TakeEnds() == "Error_UnexpectedException");
        CHECK(LastData.AdType == "RewardedVideo");
    }
    SUBCASE("an ad that comes after the time limit stays unseen") {
        Servers->Answer(RewardedRequest, {.Body = Ad("kite"), .Polls = 170});
        Start();
        ShowRewarded();
        Wait(10);
        Wait(10);
        CHECK(TakeEnds() == "NotAvailable");
        CHECK(Asked("kite.png").size() == 1);
        CHECK(Asked("/shown/").empty());
    }
    SUBCASE("none when the host takes the window away") {
        Settings.CustomAdWindowManager = AdWindowManagerFactory::Create(AdCommonSettings(), {});
        Start();
        ShowRewarded();
        Settings.CustomAdWindowManager->DestroyAllWindows();
        Wait(1);
        CHECK(TakeEnds().empty());
    }
    SUBCASE("a caller who throws") {
        Start();
        int calls = 0;
        Network->ShowRewardedAd(
            "coins", [&](CloseReason, const AdData&) { throw std::runtime_error(std::to_string(++calls)); });
        Wait(1);
        CHECK(calls == 1);
    }
    CHECK_FALSE(Window());
}

TEST_CASE_FIXTURE(Advertiser, "a network that ends in mid-flight leaves nothing behind") {
    Servers->Answer(RewardedRequest, {.Body = Ad("kite"), .Polls = 30});
    Start();
    ShowRewarded();
    Network = nullptr;
    Wait(10);
    CHECK(Asked("kite").empty());
    CHECK_FALSE(Window());
    CHECK_FALSE(World.FindComponent<AdTicker>());
}

TEST_CASE("a tap leads to the web or a store, and nowhere else") {
    const struct {
        const char* Redirect;
        Lines Opened;
        size_t Reported;
    } cases[] = {
        {"", {"https://ads.test/tapped/kite"}, 0},
        {"https://ads.test/tapped/kite", {"https://ads.test/tapped/kite"}, 0},
        {"file:///usr/bin/reboot", {}, 1},
    };
    for (const auto& [redirect, opened, reported] : cases) {
        Advertiser app;
        Lines urls;
        app.Settings.CustomOpenUrlMethod = [&](const std::string& url) { urls.push_back(url); };
        app.Servers->Answer(Advertiser::InterstitialRequest,
                            {.Body = Runtime::ReplaceAll(Advertiser::Ad("kite"), "market://kite", redirect)});
        app.Start();
        app.ShowInterstitial();
        app.Tap("Controls/Link");
        CHECK(urls == opened);
        CHECK(app.Asked("/tapped/").size() == reported);
        CHECK(Engine::Device::Shared().OpenedUrls.empty());
    }
}

TEST_CASE_FIXTURE(Advertiser, "the example scene builds a network for the chosen platform") {
    Servers->Answer(RewardedRequest, {.Body = Ad("kite", "videos")});
    Start();
    Network = nullptr;
    const auto scene = Engine::Templates().Build("OstrelAdNetwork/ExampleScene");
    const auto handler = scene->GetComponent<AdNetworkExampleSceneHandler>();
    handler->Addresses = Settings.Addresses;
    handler->MinLogLevel = QL::LogType::Warning;

    SUBCASE("none") {
        Tap("no platform");
        CHECK(handler->IsReadyToUseText->Value == "IsReadyToUse = False");
        Tap("Show interstitial");
        CHECK(Console.Contains("ShowInterstitialAd() finished with close reason 'NotSupported'"));
        Tap("Register IAP");
        Tap("Register DLC");
        CHECK(Console.Contains("SendRegisterIAPEvent: event is skipped"));
        CHECK(Console.Contains("SendRegisterDLCEvent: event is skipped"));
    }
    SUBCASE("QA") {
        Tap("QA");
        Tap("Switch test mode");
        Tap("Switch debug mode");
        CHECK(handler->IsTestModeEnabledText->Value == "TestMode = False");
        CHECK(handler->IsDebugModeEnabledText->Value == "DebugMode = True");
        CHECK(Asked("/quenlor-ads-qa/configs/Orvanta_QA.json").size() == 1);
        Wait(1);
        Tap("Show video");
        CHECK(handler->AudioMixer->GetVolume("Volume") == -80);
        WatchToTheEnd();
        CHECK(
            Console.Contains("ShowRewardedAd() finished with close reason 'Completed' (with reward? True)"));
    }
}
