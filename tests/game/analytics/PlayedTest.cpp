#include <mutex>

#include "game/core/abtests/AbTestConfigSelectionController.h"
#include "game/core/analytics/CustomCrashlyticsLogger.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/events/LevelEvents.h"
#include "ql/core/EventManager.h"
#include "services/Services.h"
#include "services/attribution/AttributionStandIn.h"
#include "services/crash_reports/CrashReportsStandIn.h"
#include "support/AnalyticsRecorder.h"
#include "support/AnalyticsServer.h"
#include "support/CloudPlayer.h"
#include "support/LoopbackServer.h"

using namespace Rerorod;

static int CountAttributed(const std::string& event) {
    return Services::Script<Services::AttributionStandIn>().CountCalls("SendEvent " + event + " ");
}

TEST_CASE("a played level arrives at the server") {
    std::mutex lock;
    Runtime::OrderedMap<std::string, QL::RawEventRequest> arrived;
    const LoopbackServer server([&](const std::string& request) {
        const auto batch = AnalyticsServer::Read(request.substr(request.find("\r\n\r\n") + 4));
        const std::lock_guard guard(lock);
        for (const QL::RawEventRequest& event : batch.Events) arrived.Set(event.EventName, event);
        return LoopbackServer::Answer("200 OK", "", AnalyticsServer::Results(batch));
    });
    Launch launch;
    launch.Settings = "<settings CustomAnalyticsEndpoint='" + server.Url("") +
                      "'><flags custom_analytics='true'/></settings>";
    Player player(Progress::AfterWins(3), launch);
    player.Tap("Level 4");
    player.TypeWrongLetters(1);
    player.SolveLevel();
    player.Wait(5);
    player.WaitUntil(
        [] {
            usleep(1000);
            return GameAnalytics::Facade().CustomAnalytics->QueueSize() == 0;
        },
        "an empty queue", 200);

    const std::lock_guard guard(lock);
    const QL::RawEventRequest& won = arrived.At("level_won");
    CHECK(won.SessionId == arrived.At("start_session").SessionId);
    CHECK(arrived.At("level_start").UserProperties.Get("progress_level") == "4");
    CHECK(won.EventProperties.Get("attempt") == "1");
    CHECK(won.EventProperties.Get("mistakes_count") == "1");
    CHECK(std::stod(won.EventProperties.Get("duration")) > 0);
    CHECK(std::stoi(won.EventProperties.Get("added_hard")) > 0);
    for (const auto& [name, value] : QL::TextMap{{"progress_level", "4"},
                                                 {"linear_progress_level", "4"},
                                                 {"cur_episode_name", "Rido"},
                                                 {"balance", "GameLevelsConfig_en"},
                                                 {"level_type", "cryptogram"},
                                                 {"prestige_mode", "False"},
                                                 {"device_platform", "Android_GP"},
                                                 {"ad_config", "AdsConfig"},
                                                 {"paying", "False"},
                                                 {"ab_test_config_variant", "no_variant"}})
        CHECK_MESSAGE(won.UserProperties.Get(name) == value, name);
    for (const std::string name :
         {"advertising_id", "crashlytics_id", "fcm_token", "user_id", "cur_theme", "cur_theme_level",
          "soft_currency", "cups_count", "energy_total", "boosters_in_hard", "booster_letter_clue_count",
          "config_version", "resolution", "double_purchase_enabled", "is_anr_device"})
        CHECK_MESSAGE(!won.UserProperties.Get(name).empty(), name);
    CHECK(CountAttributed("level_4_won") == 1);
}

TEST_CASE("a level that is left for another app is suspended once, and ends as usual") {
    AnalyticsRecorder analytics;
    Player player(Progress::AfterWins(2), analytics.Watch());
    player.Leave();
    player.ComeBack();
    player.Tap("Level 3");
    player.WaitForPuzzle();
    for (int i = 0; i < 2; ++i) {
        player.Leave();
        player.ComeBack();
    }
    CHECK(analytics.Count("level_suspended") == 1);
    CHECK(analytics.Last("level_suspended").EventProperties.Get("added_hard") == "0");
    player.SolveLevel();
    player.WaitUntil([&] { return analytics.Count("level_won") == 1; }, "the win");
    CHECK(analytics.UserProperty("progress_level") == "4");
    CHECK(CountAttributed("level_3_won") == 0);
}

TEST_CASE("what the player owns is told as it changes, and bought lives are logged") {
    AnalyticsRecorder analytics;
    Player player(Progress::AfterWins(1), analytics.Watch());
    GameState& state = Player::State();
    state.CurrencyController->SetCurrency(CurrencyType::Soft, 777, "cheat");
    CHECK(analytics.UserProperty("soft_currency") == "777");

    const float worth = std::stof(analytics.UserProperty("boosters_in_hard"));
    state.BoostersController->AddBoosters(BoosterType::BookWorm, 2, "cheat");
    CHECK(std::stof(analytics.UserProperty("boosters_in_hard")) - worth ==
          2 * state.BoostersController->GetSingleBoosterPrice(BoosterType::BookWorm));

    state.EnergyController->DecreaseEnergyAmount(3);
    CHECK(analytics.UserProperty("energy_total") == "2");
    CHECK(analytics.Count("purchase_life") == 0);
    state.EnergyController->AddEnergyAmount(3, true, true, 100);
    CHECK(analytics.Last("purchase_life").EventProperties.Get("spent_hard") == "100");
}

TEST_CASE("the login is told as it changes, and crash reports get the profile") {
    AnalyticsRecorder analytics;
    const SharedCloud cloud;
    CloudPlayer player(3, analytics.Watch(cloud.Start()));
    const std::string profileId = Cloud::ProfileId();
    REQUIRE_FALSE(profileId.empty());
    CHECK(analytics.UserProperty("braincloud_login_status") == "Anonymous");
    CHECK(analytics.UserProperty("braincloud_id") == profileId);
    CHECK(OrvantaContext::Instance().CustomCrashlyticsLogger->UpdateInfo().IndependentKeyValues.Get(
              "bc_id") == profileId);

    player.SignIn("Facebook");
    player.TakeReward();
    CHECK(analytics.UserProperty("braincloud_login_status") == "Complete");
    Cloud::Logout().Forget();
    player.Wait(1);
    CHECK(analytics.UserProperty("braincloud_login_status") == "None");
}

TEST_CASE("Amazon's name for the player, competitions and a new episode are told") {
    AnalyticsRecorder analytics;
    Player player(Progress::AfterWins(1), analytics.Watch({.Arguments = {"--store=amazon"}}));
    player.Wait(3);
    CHECK(analytics.UserProperty("amazon_user_id") == "test-user");

    PrestigeLeaderboardController& leaderboard = *Player::State().PrestigeLeaderboardController;
    leaderboard.OnEventStarted.Fire("cup");
    leaderboard.OnEventFinished.Fire({"cup", 4});
    QL::EventManager::Fire(EpisodeChanged{"Rido", "Words"});
    CHECK(analytics.Last("event_started").EventProperties.Get("event_id") == "cup");
    CHECK(analytics.Last("event_finished").EventProperties.Get("player_place") == "4");
    CHECK(analytics.Last("episode_changed").EventProperties.Get("current_episode") == "Words");
}

TEST_CASE("the attribution hears of a new player after the start, and names the campaign") {
    Player player({}, {.Prepare = [] {
                      Services::Script<Services::AttributionStandIn>().ConversionData =
                          R"({"campaign":"spring"})";
                  }});
    CHECK(CountAttributed("first_interaction") == 1);
    CHECK(CountAttributed("start_session") == 1);
    CHECK(Player::State().AbTestConfigSelectionController->UaCampaign() == "spring");
}
