#include <set>

#include "libs/ad_system/Host.h"

TEST_CASE("a show ends once, and with success only when something was shown") {
    constexpr const char* picture = R"({"Id": "picture", "Image": "fernly.jpg"})";
    constexpr const char* broken = R"({"Id": "broken", "Video": "broken.mp4"})";
    constexpr auto noFill = CloseReason::Error_ErrorResponse;
    struct Case {
        const char* What;
        bool IsRewarded;
        std::string Interstitials, Videos;
        std::optional<CloseReason> Network;
        /// Until the picture that is shown in the end can be closed; 0 when there is none.
        double Wait;
        const char* End;
    };
    for (const Case& test :
         {Case{"a picture stands in for a video", true, picture, broken, {}, 7, "reward;"},
          Case{"or for an interstitial", false, std::string(broken) + "," + picture, "", {}, 5, "shown;"},
          Case{"no picture for the video", true, broken, broken, {}, 0, "no reward;"},
          Case{"none for the interstitial", false, broken, "", {}, 0, "not shown;"},
          Case{"the network's video", true, picture, "", CloseReason::Completed, 0, "reward;"},
          Case{"left early", true, picture, "", CloseReason::Cancelled, 0, "no reward;"},
          Case{"the network's interstitial", false, picture, "", CloseReason::Cancelled, 0, "shown;"},
          Case{"no fill", false, picture, "", noFill, 5, "shown;"},
          Case{"no fill and no video", true, picture, "", noFill, 7, "reward;"},
          Case{"no fill and a broken video", true, picture, broken, noFill, 7, "reward;"},
          Case{"nothing at all", false, "", "", noFill, 0, "not shown;"},
          Case{"nor a video", true, "", "", CloseReason::DisabledByConfig, 0, "no reward;"}}) {
        INFO(test.What);
        Host host;
        Engine::Resources::Shared().Add("AdSystem/broken.mp4", "no video");
        host.Settings.IsAdNetworkEnabledCallback = [&] { return test.Network.has_value(); };
        host.Network->Outcome = test.Network.value_or(noFill);
        host.Start(R"({"RewardedRules": {"FallbackShowDelay": 7}, "Interstitials": [)" + test.Interstitials +
                   R"(], "RewardedVideos": [)" + test.Videos + "]}");
        REQUIRE((test.IsRewarded ? host.Rewarded() : host.Interstitial()));
        host.Wait(1);
        if (test.Wait > 0) {
            if (test.IsRewarded) host.PressBack();
            host.Wait(test.Wait - 1.6);
            CHECK(host.Shows("Creative/Picture"));
            CHECK(!host.CanClose());
            host.Wait(1);
            host.Tap("Safe/Close");
        }
        host.Wait(10);
        CHECK(host.TakeEnds() == test.End);
        CHECK(!host.Window());
        CHECK(host.Network->Shows <= 2);
        CHECK(host.Console.Count(Engine::ConsoleLevel::Exception) == 0);
    }
}

TEST_CASE("whoever hears of the end may ask for the next ad at once") {
    Host host;
    bool hasAsked = false;
    host.Start().OnInterstitialAdClosedEvent.Subscribe(nullptr, {&host, "next", [&](bool) {
                                                                     if (!std::exchange(hasAsked, true))
                                                                         host.Interstitial();
                                                                 }});
    host.WatchInterstitial();
    CHECK(host.Window());
    host.PressBack();
    CHECK(host.TakeEnds() == "shown;shown;");
}

TEST_CASE("a host whose callbacks throw does not keep the player in the ad") {
    Host host;
    const auto fail = [](const auto&...) { throw Runtime::IOException("the host fails"); };
    host.Settings.SaveCallback = fail;
    host.Settings.AmplitudeLogEventCallback = fail;
    host.Start().TryShowRewardedVideo("coins", true, false,
                                      []() -> IAdSystem::Properties { throw Runtime::IOException(); }, {});
    host.Wait(8.5);
    host.Tap("Safe/Close");
    CHECK(host.TakeEnds() == "reward;");
    CHECK(host.Errors() == 3);
}

TEST_CASE("a creative without its file is passed over, and a link must lead to the web or a store") {
    Host host;
    IAdSystem& ads = host.Start(R"({"Interstitials": [{"Id": "lost", "Image": "lost.png"},
                                                     {"Id": "sly", "Image": "fernly.jpg", "Url": "file:///bin/sh"}]})");
    CHECK(!host.Interstitial());
    ads.ForceShowInterstitial("unknown");
    CHECK(!host.Window());
    ads.ForceShowInterstitial("sly");
    host.Tap("Link");
    host.PressBack();
    CHECK(Engine::Device::Shared().OpenedUrls.empty());
    CHECK(ads.TotalAdWatchedCount() == 0);
    CHECK(ads.CollectDebugInfo().AdUnits.at(0).IsValid == false);
    CHECK(host.WatchInterstitial() == "sly");
}

TEST_CASE("an ad whose window closes at once is in the history when it is reported") {
    Host host;
    Engine::Resources::Shared().Add("QuenlorAdCommon/AdWindow.xml", "<object><AdWindow/></object>");
    host.Start();
    REQUIRE(host.Interstitial());
    CHECK(host.TakeEnds() == "not shown;");
    CHECK(host.Reports.at(0).GetInt("daily_count") == 1);
}

TEST_CASE("each creative that ships has an id of its own, and plays") {
    Host host;
    IAdSystem& ads = host.Start();
    std::set<std::string> ids;
    for (const AdDebug::AdUnitState& unit : ads.CollectDebugInfo().AdUnits) {
        INFO(unit.Id);
        CHECK(ids.insert(unit.Type + unit.Id).second);
        const bool isRewarded = unit.Type == "rewarded_video";
        if (isRewarded)
            ads.ForceShowRewardedVideo(unit.Id);
        else
            ads.ForceShowInterstitial(unit.Id);
        host.Wait(8.5);
        host.Tap("Safe/Close");
        CHECK(host.TakeEnds() == (isRewarded ? "reward;" : "shown;"));
    }
    CHECK(ids.size() >= 4);
    CHECK(host.Errors() == 0);
}
