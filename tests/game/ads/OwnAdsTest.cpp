#include "engine/audio/AudioMixer.h"
#include "engine/files/Resources.h"
#include "engine/net/ScriptedHttp.h"
#include "game/ads/Viewer.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/sound/AudioSettings.h"
#include "game/core/windows/WindowManager.h"
#include "libs/ad_system/DebugContainer.h"
#include "libs/ad_system/IAdSystem.h"
#include "support/AnalyticsRecorder.h"

TEST_CASE("The maker's video plays over a silent game, is rewarded at its end and reported once") {
    AnalyticsRecorder analytics;
    Viewer player(PlainPlacements, [&] { analytics.Listen(); },
                  {"--flag", "ad_system=true", "--flag", "custom_analytics=true", "--platform=desktop"});
    const auto music = AudioSettings::Instance()->MusicMixerGroup;
    const float loudness = music->Volume;

    REQUIRE(player.Ask("video"));
    player.Wait(1);
    CHECK(music->Volume < loudness);
    player.PressBack();
    CHECK(!WindowManager::Get().HasWindows());
    player.Ask("video");
    CHECK(player.Answers == "-");
    player.Wait(5);
    CHECK(player.Sees("Skyhop"));
    CHECK(!player.Sees("Safe/Close"));

    player.Tap("AdWindow/Controls/Safe/Close");
    CHECK(player.Answers == "-+");
    CHECK(music->Volume == loudness);
    CHECK(player.Ads().GetPlacementTotalWatchCount("video") == 1);
    REQUIRE(analytics.Count("ad_rewarded_video") == 1);
    CHECK(analytics.Last("ad_rewarded_video").EventProperties.Get("creative_id") == "skyhop");
    CHECK(analytics.UserProperty("ad_module_rewarded_watched") == "1");

    player.Restart();
    REQUIRE(player.Ask("video"));
    player.WaitFor("Finfolk");
    Player::State().Reload();
    player.Wait(0.2);
    CHECK(player.Answers == "-+-");
    CHECK(!player.Sees("AdWindow"));
}

TEST_CASE("On a phone the third interstitial of a day is the maker's, and the back key leaves only the ad") {
    Viewer player(PlainPlacements, {}, {"--flag", "ad_system=true"});
    player.Saved().DayInfo.AtLeastOneLevelWon = true;
    for (int i = 0; i < 2; ++i) {
        REQUIRE(player.Ask("pause"));
        player.WaitFor("An ad would play here");
        player.Wait(4);
    }
    REQUIRE(player.Ask("pause"));
    player.WaitFor("Fernly");
    player.PressBack();
    player.Wait(1);
    CHECK(player.Answers == "+++");
    CHECK(!player.Sees("AdWindow"));
    CHECK(!WindowManager::Get().HasWindows());
}

TEST_CASE("The maker's ads are answered also after a tester has changed the provider") {
    Viewer player(PlainPlacements, {}, {"--flag", "ad_system=true"});
    player.Saved().DayInfo.AtLeastOneLevelWon = true;
    player.Ads().Cheat_SelectAdProvider(true);
    for (int i = 0; i < 3; ++i) REQUIRE(player.Ask("pause"));
    player.WaitFor("Fernly");
    player.PressBack();
    player.Wait(0.2);
    CHECK(player.Answers == "+++");

    player.Ads().Cheat_SelectAdProvider(false);
    player.Wait(0.2);
    player.Watch("video");
    CHECK(player.Answers == "++++");
}

TEST_CASE("An ad that fails, with nothing to stand in for it, counts for nothing") {
    Viewer player(PlainPlacements,
                  [] {
                      Engine::Resources::Shared().Add("AdSystem/broken.mp4", "no video");
                      Engine::Resources::Shared().Add(
                          "AdSystem/adconfig.json",
                          R"({"Interstitials": [{"Id": "a", "Video": "broken.mp4"}]})");
                  },
                  {"--flag", "ad_system=true", "--platform=desktop"});
    player.ExpectError("The video cannot be read");
    player.ExpectError("no config provided");
    REQUIRE(player.Ask("video"));
    player.Wait(1);
    CHECK(player.Answers == "-");
    CHECK(player.Ads().GetPlacementTotalWatchCount("video") == 0);
}

TEST_CASE("The history of ads outlasts a session with the ad system switched off") {
    Viewer player(PlainPlacements);
    player.Watch("video");
    player.Restart();
    player.Wait(1);
    player.Watch("video");
    CHECK(AdvertisementController::AdSystem()->TotalAdRewardedWatchedCount() == 2);
    Player::State().ResetGame(false);
    CHECK(AdvertisementController::AdSystem()->TotalAdRewardedWatchedCount() == 0);
}

TEST_CASE("The ad system gets its config from the game's CDN") {
    const auto servers = std::make_shared<Engine::ScriptedHttp>();
    servers->Answer("https://cdn.test/configs/*/*/ads/adconfig.json", {.Body = R"({"Version": "7"})"});
    servers->Answer("*", {.Status = 404});
    Player player(Progress::AfterWins(2),
                  {.Arguments = {"--flag", "ad_system=true"},
                   .Settings = R"(<settings BaseCdns="https://cdn.test" ConfigsMode="Embedded"/>)",
                   .Prepare = [&] { Engine::Http::SetShared(servers); }});
    player.Wait(1);
    CHECK(AdvertisementController::AdSystem()->CollectDebugInfo().ConfigVersion == "7");
}
