#include <atomic>

#include "Cdn.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/windows/WindowManager.h"
#include "game/events/SceneEvents.h"
#include "game/screens/live_events/prestige/PrestigeLeaderboardWindow.h"
#include "support/Heard.h"

using namespace Rerorod;

namespace {

void WinLevel(Player& player) {
    player.Tap("NextLevel/Play");
    player.SolveLevel();
    player.Tap("Collect");
    player.WaitForScene("Start");
}

/// With a main screen that needs what is new in it.
void PublishRoom(Cdn& cdn) {
    cdn.Publish("roombackground_rido");
    cdn.Publish("start", [](const std::string& text) {
        return Runtime::ReplaceAll(text, "<StartStarter",
                                   R"(<use template="News/roombackground_rido"/><StartStarter)");
    });
}

void PublishLevelThatNeeds(Cdn& cdn, const std::string& bundle) {
    cdn.Publish(bundle);
    cdn.Publish("level", [&](const std::string& text) {
        return Runtime::ReplaceAll(text, "<LevelStarter",
                                   Runtime::Format(R"(<use template="News/{0}"/><LevelStarter)", bundle));
    });
    cdn.Publish("HD", [&](const std::string& text) {
        const std::string level = R"(<bundle name="level">)";
        return Runtime::ReplaceAll(text, level, level + Runtime::Format(R"(<needs name="{0}"/>)", bundle));
    });
}

}  // namespace

TEST_CASE("bundles that are published, and cannot be had, come from the program") {
    Launch launch{.Arguments = {"--cdn", "http://127.0.0.1:9"},
                  .Prepare = [] { EditConfig("Main/BundleConfig", R"( in_build="true")", ""); },
                  .ExpectedErrors = {""}};
    Player player(Progress::AfterWins(1), launch);
    WinLevel(player);
}

TEST_CASE("what is published just as the program has it is not downloaded") {
    std::atomic<int> downloads = 0;
    Cdn cdn;
    cdn.ChangeConfigs(
        [](const std::string& text) { return Runtime::ReplaceAll(text, R"( in_build="true")", ""); });
    cdn.Break("HD/", [&](const std::string& file) {
        downloads += file.find("<root") == file.npos;  // the list itself is no archive
        return Cdn::Ok(file);
    });
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    player.Restart();
    WinLevel(player);
    CHECK(downloads == 0);
}

TEST_CASE("a new bundle waits for the new version of what it needs") {
    Cdn cdn;
    PublishRoom(cdn);
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    player.Restart();
    CHECK(Cdn::IsNews("start"));

    cdn.Publish("roombackground_rido");
    cdn.Break("HD/roombackground_rido", Cdn::Faults[0].second);
    player.ExpectError("");
    player.Restart();
    CHECK(player.Scene() == "Start");
    CHECK_FALSE(Cdn::IsNews("start"));
    cdn.Mend();
    player.Restart();
    CHECK(Cdn::IsNews("start"));
}

TEST_CASE("a new bundle brings what it needs, while the configs still leave that to the program") {
    Cdn cdn;
    cdn.Publish("start");
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    PublishRoom(cdn);
    player.Restart();
    CHECK(player.Scene() == "Start");
    CHECK(Cdn::IsNews("roombackground_rido"));
}

TEST_CASE("a bundle opens with what its new version needs, also in the session in which that arrives") {
    Cdn cdn;
    Player player(Progress::AfterWins(1), cdn.Client());
    PublishLevelThatNeeds(cdn, "crosswords_level");
    TakeNewestConfigs(player);
    WinLevel(player);
    CHECK(Cdn::IsNews("level"));
}

TEST_CASE("a new bundle waits for the next start when the old version of what it needs is open") {
    Cdn cdn;
    Player player(Progress::AfterWins(1), cdn.Client());
    const auto winWithNews = [&](bool hasNews) {
        WinLevel(player);
        CHECK(Cdn::IsNews("level") == hasNews);
        player.Restart();
    };
    PublishLevelThatNeeds(cdn, "rewards");
    TakeNewestConfigs(player);
    winWithNews(false);
    winWithNews(true);

    // Now only the list of bundles is renewed, and not the configs.
    PublishLevelThatNeeds(cdn, "common_windows");
    player.LetPass(Runtime::TimeSpan::FromMinutes(61));
    winWithNews(false);
    winWithNews(true);
}

TEST_CASE("what a bundle needs comes from the program, too, when the CDN cannot deliver what that needs") {
    for (const char* missing : {"HD/HD", "HD/tutorials"}) {
        INFO("Without ", missing);
        Cdn cdn;
        cdn.Publish("tutorials");
        cdn.Publish("roombackground_rido", [](const std::string& text) {
            return Runtime::ReplaceAll(text, "</object>\n", R"(<use template="News/tutorials"/></object>)");
        });
        cdn.Publish("HD", [](const std::string& text) {
            const std::string room = R"(<needs name="roombackground_rido"/>)",
                              its = R"(<bundle name="roombackground_rido">)",
                              more = R"(<needs name="tutorials"/>)";
            return Runtime::ReplaceAll(Runtime::ReplaceAll(text, room, room + more), its, its + more);
        });
        Player player(Progress::AfterWins(1), cdn.Client());
        TakeNewestConfigs(player);
        player.Restart();
        CHECK(Cdn::IsNews("roombackground_rido"));

        cdn.Publish(std::string(missing).substr(3));
        cdn.Break(missing, Cdn::Faults[0].second);
        player.AllowError("");
        player.Restart();
        WinLevel(player);
    }
}

TEST_CASE("a level that doesn't open costs nothing, and \"Cancel\" leads to the main screen once") {
    using enum BoosterType;
    Cdn cdn;
    cdn.Publish("level", {}, "new_level");
    const auto hasBoosters = [](GameState& state) {
        state.BoostersController->Cheat_UnlockAllBoosters();
        state.RandomBoosterController->SelectPreLevelBoosterByAd(BookWorm);
    };
    Player player(Progress::AfterWins(30).With(hasBoosters), cdn.Client());
    TakeNewestConfigs(player);
    player.ExpectError("");
    const auto owned = [] {
        const GameState& state = Player::State();
        return Runtime::Format("{0} lives, {1} candles, {2} won", state.EnergyController->EnergyAmount(),
                               state.BoostersController->GetBoosterAmount(CandleLight),
                               state.RandomBoosterController->SelectedPreLevelAdBoosters().size());
    };
    const std::string before = owned();
    const auto play = [&] {
        player.Tap("Boosters/CandleLight");
        player.Tap("NextLevel/Play");
    };

    cdn.Break("HD/new_level", Cdn::Faults[0].second);
    play();
    player.Tap("ErrorWindow/Buttons/Ok");
    player.WaitForScene("Start");
    CHECK(owned() == before);
    CHECK(!Player::State().LevelController->CurLevelId.IsValid());

    cdn.Break("HD/new_level", &Cdn::Stall);
    play();
    player.WaitFor("Download/Cancel");
    Heard<SceneBeforeLoading> loads;
    Engine::SceneObject& cancel =
        *Engine::World::Get().ActiveScene().Root().Find("Loading/Screen/Download/Cancel");
    const Engine::Vector2 place = Player::PlaceOf(cancel);
    for (int i = 0; i < 3; ++i) player.TapAt(place);
    player.WaitForScene("Start");
    player.Wait(1);
    CHECK(loads.size() == 1);
    CHECK(owned() == before);

    play();
    player.WaitFor("Download/Cancel");
    player.Kill();
    CHECK(owned() == before);

    cdn.Mend();
    play();
    player.WaitForPuzzle();
    CHECK(owned() != before);
}

TEST_CASE("the first download of an installation shows its size, and can be given up") {
    Cdn cdn;
    cdn.Publish("level");
    cdn.Break("HD/level", &Cdn::Stall);
    Launch launch = cdn.Client();
    launch.Prepare = [] {
        EditConfig("Main/BundleConfig", R"("level" tag="level" in_build="true")", R"("level" tag="level")");
    };
    launch.WaitsForFirstScreen = false;
    launch.ExpectedErrors = {""};
    Player player({}, launch);
    player.WaitFor("KB");
    player.Tap("Cancel");
    player.WaitForScene("Start");
    WinLevel(player);
}

TEST_CASE("each release of a level shows its size, the first time that somebody plays") {
    Cdn cdn;
    Player player(Progress::AfterWins(1), cdn.Client());
    for (int release = 0; release < 2; ++release) {
        cdn.Publish("level");
        WaitForCalm(player);
        OrvantaContext::Instance().LoadingService->GoToStart();
        player.WaitForScene("Start");
        WaitForCalm(player);  // by now the configs are here
        const Heard<StartDownloadBundles> downloads;
        WinLevel(player);
        CHECK(downloads.at(0).DownloadSize > 0);
        player.Restart();
    }
}

TEST_CASE("\"Cancel\" stays when one of several downloads fails") {
    std::atomic<int> attempts = 0;
    Cdn cdn;
    cdn.Publish("level", {}, "new_level");
    cdn.ChangeConfigs([](const std::string& text) {
        const std::string next = R"(<bundle name="new_level")";
        return Runtime::ReplaceAll(text, next, R"(<bundle name="nowhere" tag="level"/>)" + next);
    });
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    cdn.Break("HD/new_level", [&](const std::string& file) {
        return ++attempts == 1 ? Cdn::Faults[0].second(file) : LoopbackServer::Stall;
    });
    player.ExpectError("nowhere");
    player.Tap("NextLevel/Play");
    player.WaitUntil([&] { return attempts == 2; }, "the second attempt");
    player.Wait(1);
    player.Tap("Cancel");
    player.WaitForScene("Start");
}

TEST_CASE("a bundle that is released during a session is not looked up in an old list") {
    Cdn cdn;
    cdn.Publish("start");
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    player.Restart();
    CHECK(Cdn::IsNews("start"));
    cdn.Publish("level", {}, "new_level");
    TakeNewestConfigs(player);
    WinLevel(player);
}

TEST_CASE("a window opens, too, when its new version is not on the device yet") {
    Cdn cdn;
    cdn.Publish("common_prestige_windows");
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    WindowManager::Get().ShowWindow<PrestigeLeaderboardWindow>();
    player.WaitFor<PrestigeLeaderboardWindow>();
    CHECK(Cdn::IsNews("common_prestige_windows"));
}
