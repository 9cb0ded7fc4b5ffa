#include "../Contestant.h"
#include "game/cdn/Cdn.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/live_events/PrestigeLeaderboardState.h"
#include "game/core/live_events/RandomValueRange.h"
#include "game/core/state/TimeController.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "support/LogRecorder.h"
#include "support/Room.h"

using namespace Rerorod;
using Runtime::TimeSpan;

namespace {

/// In a prestige round, with no other event on.
struct Racer : Contestant {
    explicit Racer(const std::function<void()>& prepare = CallOthersOff)
        : Racer(Launch{.Prepare = prepare}) {}
    explicit Racer(Launch launch)
        : Contestant(Progress::AfterWins(200).With(
                         [](GameState& state) { state.ProgressController->StartPrestige(); }),
                     std::move(launch)) {
        Wait(1);
    }
    static void CallOthersOff() {
        EditConfig("Events/CascadeEventConfig", "min_level=\"", "min_level=\"9");
        EditConfig("Events/TournamentConfig", "min_level=\"", "min_level=\"9");
    }
    static PrestigeLeaderboardController& Race() { return *State().PrestigeLeaderboardController; }
    static int Trophies() { return State().CurrencyController->GetCurrencyValue(CurrencyType::Prestige); }
    void Earn(int trophies) {
        State().CurrencyController->AddCurrency(CurrencyType::Prestige, trophies, "test");
        Wait(1.1);
    }
};

}  // namespace

TEST_CASE(
    "Trophies climb the prestige leaderboard; its end pays the place, takes them, and starts the next") {
    Racer player;
    player.Earn(4);
    player.LetPass(TimeSpan::FromDays(4));
    player.Tap("Trophies/Button");
    player.WaitFor("#" + std::to_string(player.Race().GetPlayerPlaceInLeaderboard()));
    CHECK(!player.Sees("Continue"));
    player.Earn(1000);
    CHECK(player.Sees("Rank/Medal"));

    const int coins = player.Coins();
    player.LetPass(TimeSpan::FromDays(5));
    player.Tap("Continue");
    SUBCASE("as it should go") {
        player.TapCollect();
    }
    SUBCASE("with the game ended before the reward's window closes") {
        player.Restart();
        player.Tap("Continue");
    }
    player.WaitUntil([&] { return player.Race().IsActiveTournament(); }, "the next race");
    CHECK(player.Coins() == coins + 300);
    CHECK(player.Trophies() == 0);
    CHECK(player.Race().CurrentGroup() == "easy");
}

TEST_CASE("A race whose date comes while the game stays open begins there and then") {
    Player player(
        Progress::AfterWins(200).With([](GameState& state) { state.ProgressController->StartPrestige(); }));
    player.Wait(2);
    REQUIRE(!player.Sees("Trophies"));
    player.LetPass(Runtime::DateTime(2026, 12, 21) - Engine::Clock::Get().UtcNow);
    player.WaitFor("Trophies/Button");
    CHECK(Racer::Race().IsActiveTournament());
}

TEST_CASE("A race whose time is up opens by itself, and ends however its window is closed") {
    Racer player;
    player.Earn(1000);
    const int coins = player.Coins();
    player.Restart(TimeSpan::FromDays(9));
    player.WaitFor("Continue");
    SUBCASE("by the cross") {
        player.Tap("PrestigeLeaderboardWindow/Close");
    }
    SUBCASE("by the back key") {
        player.PressBack();
    }
    player.CollectReward();
    CHECK(player.Race().IsActiveTournament());
    CHECK(player.Coins() == coins + 300);
    CHECK(player.Trophies() == 0);
    player.Restart();
    player.Wait(3);
    CHECK(!player.Sees("PrestigeLeaderboardWindow"));
}

TEST_CASE("A prize on its way to the counters lands, whatever the player presses or what comes between") {
    Racer player;
    player.Earn(1000);
    player.Restart(TimeSpan::FromDays(9));
    player.Tap("Continue");
    player.Tap(*player.WaitFor<BaseRewardWindow>().Owner().Find("Collect"));
    SUBCASE("the back key") {
        player.PressBack();
    }
    SUBCASE("another window") {
        player.ExpectError("ERROR WINDOW CALLED");
        CommonWindowsHelper::ShowNoInternetConnectionErrorWindow();
        player.Wait(4);
        player.Tap("ErrorWindow/Buttons/Ok");
    }
    player.WaitForRoom();
    player.WaitUntil([&] { return Room::CoinsShown() == std::to_string(Room::CoinsOwned()); }, "the coins",
                     3);
    player.Tap("TopBar/Coins");
    player.WaitFor("ShopWindow");
}

TEST_CASE("A race that the calendar has lost pays its place; one without trophies just goes") {
    for (const int trophies : {1000, 0}) {
        bool isThere = true;
        Racer player([&] {
            Racer::CallOthersOff();
            if (isThere) return;
            EditConfig("Events/PrestigeLeaderboardConfig", "trophies_2026_12_21\" start_time=\"2026-12-21",
                       "other\" start_time=\"2027-01-03");
        });
        if (trophies > 0) player.Earn(trophies);
        const int coins = player.Coins();
        isThere = false;
        player.Restart();
        if (trophies > 0) {
            player.Tap("Continue");
            player.CollectReward();
        }
        player.Wait(3);
        CHECK(player.Coins() == coins + (trophies > 0 ? 300 : 0));
        CHECK(player.Trophies() == 0);
        CHECK(!player.Race().IsActiveEvent());
        CHECK(!player.Sees("PrestigeLeaderboardWindow"));
    }
}

TEST_CASE("A race that only the server's calendar knows outlives a new version of the program") {
    Cdn cdn;
    bool isThere = true;
    Racer player(cdn.ClientInOutage([&] {
        Racer::CallOthersOff();
        if (!isThere) EditConfig("Events/PrestigeLeaderboardConfig", "trophies_2026_12_21", "other");
    }));
    player.Earn(1000);
    const int coins = player.Coins();
    isThere = false;
    player.Restart();
    player.Wait(3);
    CHECK((player.Race().IsActiveTournament() && !player.Sees("PrestigeLeaderboardWindow")));
    player.Restart(TimeSpan::FromDays(9));
    player.Tap("Continue");
    player.CollectReward();
    CHECK(player.Coins() == coins + 300);
}

TEST_CASE(
    "A race that a wrong clock has started is over when the clock is right, and makes way for the next") {
    Racer player;
    player.Restart(player.FourYears());
    player.Tap("Continue");
    player.WaitForRoom();
    player.Earn(1000);

    const int coins = player.Coins();
    player.Restart(-player.FourYears());
    player.Tap("Continue");
    player.TapCollect();
    player.WaitUntil([&] { return player.Race().IsActiveTournament(); }, "this year's race");
    CHECK(player.Coins() == coins + 300);
    CHECK(player.Race().GetRemainingTime().Span.TotalDays() < 14);
}

TEST_CASE("A start with a date of the year 2000 ends no race, cup or hunt, and takes nothing from them") {
    Racer player(Launch{});
    player.Hunt().AddEventItems(15);
    player.Cup().AddPendingEventItems(12);
    player.Cup().ProcessPendingEventItems();
    player.Earn(30);
    const int coins = player.Coins();
    const auto standings = [&] {
        std::string text;
        for (const auto& row : player.Race().GetLeaderboard())
            text += row.Name.BaseFormat + std::to_string(row.Score);
        return text;
    };
    const std::string before = standings();
    const TimeSpan back = Engine::Clock::Get().UtcNow - Runtime::DateTime(2000, 1, 1);

    player.Restart(-back);
    player.Wait(2);
    CHECK(
        (!player.Hunt().IsEventActive() && !player.Cup().IsEventActive() && !player.Race().IsActiveEvent()));
    player.Restart(back);
    player.Wait(2);
    CHECK(player.Hunt().EventProgress() == QL::CascadeEventProgress{1, 5});
    CHECK(player.Cup().GetPlayerScore() == 12);
    CHECK(!player.Cup().IsEventTimeCompleted());
    CHECK(player.Trophies() == 30);
    CHECK(player.Race().IsActiveTournament());
    CHECK(standings() == before);
    CHECK(player.Coins() == coins);
}

TEST_CASE("The end of a race is announced once, and not before the game knows the time") {
    Racer player;
    int announced = 0;
    player.Race().OnEventTimeCompleted.Subscribe(
        nullptr, {&player, "count", [&](const CompleteEventInfo&) { ++announced; }});
    player.State().TimeController->Reset();
    player.Race().CheckTime();
    CHECK(announced == 0);
    player.State().TimeController->PostLoad();
    player.LetPass(TimeSpan::FromDays(20));
    player.Wait(1);
    CHECK(announced == 1);
}

TEST_CASE("A race that an old save holds is moved to its new place once") {
    PrestigeLeaderboardState state;
    state.CurrentPlayerCups = 7;
    state.LastPlaces = {3};
    CHECK(state.TryTournamentStateMigrate());
    CHECK(state.TournamentState.LastPlaces == std::vector{3});
    ++state.TournamentState.CurrentPlayerScore;
    CHECK(!state.TryTournamentStateMigrate());
    CHECK(state.TournamentState.CurrentPlayerScore == 8);
}

TEST_CASE("A range is read from two numbers") {
    const LogRecorder log;
    const auto ends = [](const RandomValueRange& range) { return std::pair{range.Min, range.Max}; };
    CHECK(ends(RandomValueRange("2,5")) == std::pair{2, 6});
    CHECK(ends(RandomValueRange("x,y")) == std::pair{0, 1});
    CHECK(ends(RandomValueRange("3")) == std::pair{0, 0});
}
