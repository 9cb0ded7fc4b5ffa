#include "../Contestant.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/cdn/Cdn.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/screens/live_events/leaderboard/LeaderboardView.h"
#include "game/screens/live_events/tournament/TournamentButton.h"
#include "game/screens/live_events/tournament/TournamentWindow.h"
#include "support/Shopper.h"

using namespace Rerorod;
using Runtime::TimeSpan;

namespace {

/// Who has so many tiles, and no letter hunt to think of.
struct CupPlayer : Contestant {
    explicit CupPlayer(int tiles = 0) : Contestant(Progress::AfterWins(CupWins), {.Prepare = CallHuntOff}) {
        Wait(1);
        if (tiles > 0) Earn(tiles);
    }
    static void CallHuntOff() { EditConfig("Events/CascadeEventConfig", "min_level=\"", "min_level=\"9"); }
    /// In the running game, as an A/B test can.
    static void Withdraw(const std::string& cup) { PublishConfig("Events/TournamentConfig", cup, "other"); }
    static void Earn(int tiles) {
        Cup().AddPendingEventItems(tiles);
        Cup().ProcessPendingEventItems();
    }
};

}  // namespace

TEST_CASE("A win opens the tournament, tiles climb its list, and its end pays the place") {
    CupPlayer player;
    const std::string longestName = "Wilhelmina Moore";
    player.State().PlayerInfoController->SetPlayerName(longestName);
    player.Tap("Tournament/Button");
    player.WaitFor("Join the contest");
    CHECK(!player.Cup().GetLeaderboardReward(1));
    player.PressBack();
    player.WaitForRoom();

    player.WinLevel(31);
    player.WaitFor("Tournament/Button/Place");
    player.Wait(4);
    CHECK(player.Cup().CurrentPlayerScore() == 1);

    player.LetPass(TimeSpan::FromDays(4));
    player.Tap("Tournament/Button");
    player.WaitFor("Gifts: 1/5");
    player.Wait(1);
    const LeaderboardView& list = *player.Find<LeaderboardView>();
    CHECK(list.LeaderboardEntryViews.size() == 50);
    CHECK(list.PlayerPlaceIndex() > 25);
    CHECK(player.Sees(longestName));
    CHECK((!player.Sees("List/Top") && !player.Sees("List/Bottom")));
    list.ScrollRect->SetVerticalPosition(1);
    player.WaitFor("List/Bottom");
    list.ScrollRect->SetVerticalPosition(0);
    player.Wait(0.1);
    CHECK(list.LeaderboardEntryViews.back()->Owner().Transform.WorldRect().YMin() >=
          list.Owner().Transform.WorldRect().YMin());
    player.Tap("Picture/Info");
    player.Tap("Hint/Ok");

    // The window and the button both show these, but they pay once.
    int coins = player.Coins();
    player.Earn(12);
    player.TapCollect();
    player.WaitFor("Gifts: 3/5");
    CHECK(player.Coins() == coins + 20);
    player.WaitFor("1/12");
    const auto marker = player.Find<TournamentWindow>()->Owner().Find("Content/Stage/Progress/Marks/1");
    CHECK_MESSAGE((marker->IsActive() && marker->Transform.GetLocalPosition().X == 0),
                  "6 of 12 lies in the middle");
    player.Tap("TournamentWindow/Close");
    player.Earn(60);
    player.CollectReward();

    coins = player.Coins();
    player.LetPass(TimeSpan::FromDays(5));
    player.WaitFor("The contest is over");
    player.Tap("Claim prize");
    player.CollectReward();
    player.WaitUntil([&] { return !player.Sees("Tournament/Button"); }, "the button to go");
    CHECK(player.Coins() == coins + 250);

    player.LetPass(TimeSpan::FromDays(4));
    player.WaitFor("Tournament/Button");
    CHECK(player.Cup().GetPlayerScore() == 0);
}

TEST_CASE("Tiles that land while the network is away for a moment count when it is back") {
    CupPlayer player;
    player.WinLevel(31);
    player.SetOnline(false);
    player.Wait(3);
    REQUIRE(player.Cup().PendingItemsCount() == 1);
    player.SetOnline(true);
    player.WaitUntil([&] { return player.Cup().GetPlayerScore() == 1; }, "the tile");
}

TEST_CASE("A tournament's rewards are paid once, whatever comes between") {
    CupPlayer player(100);
    player.CollectReward();
    const int coins = player.Coins();
    player.LetPass(TimeSpan::FromDays(3650));
    player.WaitFor("Claim prize");
    CHECK(!player.Cup().NeedToGiveRewardsOnProgressAdvance(3));
    player.Earn(3);
    CHECK(player.Cup().GetPlayerScore() == 103);
    CHECK(player.Coins() == coins);

    player.Tap("Claim prize");
    player.WaitFor("RewardWindow/Collect");
    player.Restart();
    player.WaitFor("The contest is over");
    CHECK(!player.Sees("Claim prize"));
    player.SetOnline(false);
    player.PressBack();
    player.WaitForRoom();
    CHECK(!player.Cup().ClaimLeaderboardReward(1, "tournament"));
    CHECK(player.Coins() == coins + 250);

    player.SetOnline(true);
    player.WaitUntil([&] { return !player.Cup().IsEventActive(); }, "the end");
    player.Restart(TimeSpan::FromDays(-3650));
    player.Wait(2);
    CHECK(!player.Cup().IsEventActive());
}

TEST_CASE("The tournament's button can be let go and taken up again") {
    CupPlayer player;
    TournamentButton& button = player.WaitFor<TournamentButton>();
    button.DeInit();
    player.Earn(1);
    player.Wait(3);
    CHECK(!player.Sees("Tournament/Button/Place"));
    button.Init();
    player.WaitFor("Tournament/Button/Place");
}

TEST_CASE("The standings are the same after a restart") {
    CupPlayer player(1);
    player.LetPass(TimeSpan::FromDays(2));
    player.Wait(2);
    const auto standings = [&] {
        std::string text;
        for (const auto& row : player.Cup().GetLeaderboard())
            text += row.Name.BaseFormat + std::to_string(row.Score);
        return text;
    };
    const std::string before = standings();
    player.State().Save(true);
    player.Restart();
    CHECK(standings() == before);
}

TEST_CASE("A cup can end before the bar in its window has begun to fill") {
    CupPlayer player(12);
    player.CollectReward();
    player.Tap("Tournament/Button");
    TournamentWindow& window = player.WaitFor<TournamentWindow>();
    player.WaitUntil([&] { return window.Controller()->IsVisible(); }, "the window");
    player.Leave();
    player.ComeBack(TimeSpan::FromDays(3650));
    player.Cup().FinishEvent();
    player.WaitForRoom();
    CHECK(!player.Cup().IsEventActive());
}

TEST_CASE("A cup that the player has not entered ends without an invitation") {
    CupPlayer player;
    player.LetPass(TimeSpan::FromDays(9));
    player.WaitFor("The contest is over");
    for (const char* text : {"Well played", "Join the contest", "Claim prize"}) CHECK(!player.Sees(text));
    player.PressBack();
    player.WaitUntil([&] { return !player.Cup().IsEventActive(); }, "the end");
}

TEST_CASE(
    "A cup that a wrong clock has started is over when the clock is right, and makes way for the next") {
    CupPlayer player;
    player.Restart(player.FourYears());
    player.WaitFor("The contest is over");
    player.PressBack();
    player.WaitUntil([&] { return player.Cup().IsEventRunning(); }, "the cup of that year");
    player.WaitForRoom();
    player.Earn(100);
    player.CollectReward();

    const int coins = player.Coins();
    player.Restart(-player.FourYears());
    player.Tap("Claim prize");
    player.CollectReward();
    CHECK(player.Coins() == coins + 250);
    player.WaitUntil([&] { return player.Cup().IsEventRunning(); }, "this year's cup");
    CHECK(player.Cup().GetPlayerScore() == 0);
    CHECK(player.Cup().GetLeftEventTime("").Span.TotalDays() < 10);
}

TEST_CASE("A cup that has paid does not open again when the clock is set back") {
    CupPlayer player(100);
    player.CollectReward();
    player.LetPass(TimeSpan::FromDays(9));
    player.WaitFor("Claim prize");
    player.SetOnline(false);  // it cannot be put away
    player.Tap("Claim prize");
    player.CollectReward();
    REQUIRE(player.Cup().IsEventActive());
    player.Restart(TimeSpan::FromDays(-9));
    player.Wait(3);
    CHECK((!player.Sees("The contest is over") && !player.Cup().IsEventActive()));
}

TEST_CASE("A cup whose end was mistyped does not hold the game up, and ends on its mended date") {
    std::string end = "9999-01-04";
    const auto prepare = [&] {
        CupPlayer::CallHuntOff();
        EditConfig("Events/TournamentConfig", "end_time=\"2027-01-04\"", "end_time=\"" + end + "\"");
    };
    Contestant player(Progress::AfterWins(Contestant::CupWins), {.Prepare = prepare});
    player.WaitUntil([&] { return player.Cup().IsEventRunning(); }, "the cup");
    end = "2027-01-04";
    player.Restart();
    player.LetPass(TimeSpan::FromDays(9));
    player.WaitFor("The contest is over");
}

TEST_CASE("A cup that the calendar has lost pays its place once; one without a place just goes") {
    const std::string wayIn = R"(<stage required_items="1"/>)";
    const std::string longWayIn = R"(<stage required_items="200"/>)";
    const std::string withGift = R"(<stage required_items="200" reward_id="stage_1"/>)";
    std::string firstStage = wayIn;
    bool isThere = true;
    const auto prepare = [&] {
        CupPlayer::CallHuntOff();
        EditConfig("Events/TournamentConfig", wayIn, firstStage);
        if (isThere) return;
        EditConfig("Events/TournamentConfig", "tournament_2026_12_25", "other");
        EditConfig("Events/TournamentConfig", "start_time=\"2026-12-25\"", "start_time=\"2027-01-03\"");
    };
    const auto run = [&](int tiles, TimeSpan absence, int prize) {
        isThere = true;
        Contestant player(Progress::AfterWins(Contestant::CupWins), {.Prepare = prepare});
        player.WaitUntil([&] { return player.Cup().IsEventRunning(); }, "the cup");
        const bool hasGifts = player.Cup().NeedToGiveRewardsOnProgressAdvance(tiles);
        CupPlayer::Earn(tiles);
        if (hasGifts) player.CollectReward();
        const int coins = player.Coins();
        isThere = false;
        player.Restart(absence);
        if (prize > 0) player.CollectReward();
        player.Wait(2);
        CHECK(player.Coins() == coins + prize);
        CHECK(!player.Cup().IsEventActive());

        isThere = true;
        player.Restart();
        player.Wait(2);
        CHECK(player.Cup().IsEventActive() == (prize == 0));
        if (prize == 0) CHECK(player.Cup().GetPlayerScore() == tiles);
        CHECK(player.Coins() == coins + prize);
    };
    run(100, {}, 250);
    run(100, TimeSpan::FromDays(9), 250);
    run(0, {}, 0);
    firstStage = withGift;
    run(100, {}, 250);
    firstStage = longWayIn;
    run(100, {}, 0);
}

TEST_CASE("A cup that is withdrawn while the player looks on pays at once") {
    CupPlayer player(100);
    player.CollectReward();
    const int coins = player.Coins();
    player.Withdraw("tournament_2026_12_25");
    player.CollectReward();
    CHECK(player.Coins() == coins + 250);
}

TEST_CASE("Whoever takes a cup's prize only when the next cup is on can still win that one") {
    CupPlayer player(100);
    player.CollectReward();
    player.LetPass(TimeSpan::FromDays(9));
    player.Tap("Claim prize");
    player.WaitFor("RewardWindow/Collect");
    player.Withdraw("tournament_2026_12_25");
    player.LetPass(TimeSpan::FromDays(4));
    player.WaitUntil([&] { return player.Cup().IsEventRunning(); }, "the next cup");
    player.CollectReward();
    player.Wait(2);
    player.LetPass(TimeSpan::FromDays(10));
    player.WaitFor("The contest is over");
}

TEST_CASE("A cup that only the server's calendar knows outlives a new version of the program") {
    Cdn cdn;
    bool isThere = true, isOnline = true;
    Contestant player(Progress::AfterWins(Contestant::CupWins), cdn.ClientInOutage([&] {
        CupPlayer::CallHuntOff();
        Contestant::SetOnline(isOnline);
        if (!isThere) EditConfig("Events/TournamentConfig", "tournament_2026_12_25", "other");
    }));
    player.WaitUntil([&] { return player.Cup().IsEventRunning(); }, "the cup");
    CupPlayer::Earn(12);
    player.CollectReward();
    const int coins = player.Coins();
    player.Cup().AddPendingEventItems(5);
    const int towardsGifts = player.Cup().ActiveEventManager()->TotalItemsCount();
    isThere = false;
    player.Restart();
    player.Wait(2);
    CHECK((!player.Cup().IsEventActive() && !player.Sees("Tournament/Button")));
    SUBCASE("and goes on when that comes") {
        cdn.Mend();
        WaitForCalm(player);
        player.WinLevel(31);
        WaitForCalm(player);
        player.State().TryRefreshConfigs();
        player.LetPass(TimeSpan::FromDays(1));
        player.WaitFor("Tournament/Button");
        player.WaitFor("7d 1");
        player.Cup().ProcessPendingEventItems();
        CHECK(player.Cup().GetPlayerScore() == 17);
        CHECK(player.Cup().ActiveEventManager()->TotalItemsCount() == towardsGifts + 5);
        CHECK(!player.Cup().IsLeaderboardRewardClaimed());
    }
    SUBCASE("and pays after its end when it never comes") {
        isOnline = false;
        player.Restart(TimeSpan::FromDays(9));
        player.CollectReward();
        CHECK(player.Coins() > coins);
    }
}
