#include <algorithm>

#include "Contestant.h"
#include "game/cdn/Cdn.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/windows/BlockingForeground.h"
#include "game/screens/live_events/cascade/CascadeEventView.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "support/AnalyticsRecorder.h"

using namespace Rerorod;
using Runtime::TimeSpan;

TEST_CASE("Letters of won levels fill the bar, every stage pays, and the next hunt follows") {
    AnalyticsRecorder analytics;
    Contestant player(Progress::AfterWins(Contestant::HuntWins), analytics.Watch());
    player.WaitFor("Ends in 5d");
    player.CloseHuntWindow();

    player.Tap("Level 18");
    player.WaitForPuzzle();
    int letters = 0;
    for (const auto& cell : Engine::World::Get().FindComponents<LetterItem>()) letters += cell->Letter == "E";
    REQUIRE(letters > 0);
    player.SolveLevel();
    player.Tap("WinWindow/Buttons/Collect");
    player.WaitFor(std::to_string(letters) + "/10");
    CHECK(player.Hunt().EventProgress() == QL::CascadeEventProgress{0, letters});
    player.Wait(2);

    const int coins = player.Coins();
    player.Hunt().AddEventItems(30 - letters + 15);
    player.WaitFor("RewardWindow/Collect");
    CHECK(player.Find<CascadeEventView>()->IsFlowRunning());
    player.CollectReward();
    CHECK(player.Coins() == coins + 20 + 15 + 25);
    CHECK(player.Hunt().GetTargetLetter() == "A");
    CHECK(player.Sees("15/30"));

    player.Hunt().AddEventItems(20);
    player.CollectReward();
    player.Tap("Letters/Root/Reward/Gift");
    player.WaitFor("Reward/Gift/List");
    player.Hunt().AddEventItems(1000);
    player.CollectReward();
    CHECK(player.Coins() == coins + 60 + 100);
    CHECK(player.Sees("Reward/Done"));
    CHECK(analytics.Last("event_completed").EventProperties.Get("type") == "CascadeEvent");

    player.LetPass(TimeSpan::FromDays(6));
    player.WaitUntil([&] { return !player.Sees("Letter Hunt"); }, "the end of the hunt");
    player.LetPass(TimeSpan::FromDays(3));
    player.WaitFor("0/10");
    CHECK(!player.Hunt().IsVisiblyStarted());
}

TEST_CASE("No tap opens another window while letters fly that will bring a reward") {
    const int allButOne = 10 + 20 + 30 + 39;
    for (const auto& [itemsBefore, moreItems] : {std::pair(0, 0), {0, 10}, {allButOne, 1}}) {
        Contestant player(Progress::AfterWins(Contestant::HuntWins));
        player.CloseHuntWindow();
        player.Hunt().AddEventItems(itemsBefore);
        if (itemsBefore > 0) player.CollectReward();
        player.Tap("Level 18");
        player.SolveLevel();
        player.Hunt().AddPendingEventItems(moreItems);
        player.Tap("WinWindow/Buttons/Collect");
        player.WaitForScene("Start");
        CHECK(static_cast<bool>(player.Find<BlockingForeground>()) == (moreItems > 0));
        if (moreItems > 0) player.CollectReward();
        player.Tap("Level 19");
    }
}

TEST_CASE("The letter that ends a level counts, be it typed or opened by a clue") {
    for (const bool isTyped : {true, false}) {
        Contestant player(Progress::AfterWins(Contestant::HuntWins));
        player.CloseHuntWindow();
        player.Tap("Level 18");
        player.WaitForPuzzle();
        const auto& cells = PhraseField::Instance->Letters;
        const auto isHidden = [](const auto& cell) { return cell->State() == LetterState::NotFound; };
        while (std::ranges::count(cells, false, &LetterItem::IsFound) > 1) {
            auto next = std::ranges::find_if(
                cells, [&](const auto& cell) { return isHidden(cell) && cell->Letter != "E"; });
            if (next == cells.end()) next = std::ranges::find_if(cells, isHidden);
            player.Tap((*next)->Owner());
            player.TypeRightLetters(1);
        }
        REQUIRE(PhraseField::Instance->UnFoundLetters.Contains("E"));
        if (isTyped)
            player.TypeRightLetters(1);
        else
            player.Tap("Clue");
        const auto letters = std::ranges::count(cells, "E", &LetterItem::Letter);
        player.Tap("WinWindow/Buttons/Collect");
        player.WaitFor(std::to_string(letters) + "/10");
    }
}

TEST_CASE("A hunt that a wrong clock has started is over when the clock is right, and pays once") {
    Contestant player(Progress::AfterWins(Contestant::HuntWins));
    player.Restart(player.FourYears());
    const int coins = player.Coins();
    player.Hunt().AddEventItems(15);
    player.Restart(-player.FourYears());
    player.WaitFor("Ends in 5d");
    CHECK(player.Coins() == coins + 20);
    CHECK(player.Hunt().EventProgress() == QL::CascadeEventProgress{0, 0});
    player.Restart(player.FourYears());
    player.Wait(1);
    CHECK(!player.Hunt().IsEventActive());
}

TEST_CASE("With crosswords there is no hunt, and one that has begun waits for the next phrase") {
    std::string gameplay = "false";
    const auto prepare = [&] {
        EditConfig("Main/DefsConfig", "new_gameplay=\"false\"", "new_gameplay=\"" + gameplay + "\"");
    };
    Contestant player(Progress::AfterWins(Contestant::HuntWins), {.Prepare = prepare});
    player.CloseHuntWindow();
    player.Hunt().AddEventItems(7);
    player.Hunt().AddPendingEventItems(2);

    gameplay = "true";
    SUBCASE("switched on in the running game") {
        prepare();
        OrvantaContext::Instance().ConfigsLoader->ClearEmbeddedConfigs();
        player.State().TryRefreshConfigs();
    }
    SUBCASE("switched on between two games") {
        player.Restart();
    }
    player.Wait(2);
    CHECK(!player.Sees("Letter Hunt"));
    CHECK(!player.Hunt().IsEventActive());
    player.WinLevel(18);
    CHECK(!player.Sees("Letter Hunt"));

    gameplay = "false";
    player.Restart();
    player.WaitFor("9/10");
}

TEST_CASE("Without a network items wait; they and their rewards arrive wherever the player is then") {
    Contestant player(Progress::AfterWins(Contestant::HuntWins));
    player.CloseHuntWindow();
    const int coins = player.Coins();
    player.SetOnline(false);
    player.Hunt().AddPendingEventItems(12);
    player.Hunt().CollectAllPendingRewards();
    CHECK(player.Hunt().PendingItemsCount() == 12);
    player.WaitFor("Offline");

    player.Tap("Level 18");
    player.WaitForPuzzle();
    player.SetOnline(true);
    player.Wait(1);
    player.Restart();
    CHECK(player.Hunt().EventProgress() == QL::CascadeEventProgress{1, 2});
    CHECK(player.Hunt().PendingItemsCount() == 0);
    CHECK(player.Coins() == coins + 20);
}

TEST_CASE("A stage that the network's return completes in a level is paid on the main screen, by itself") {
    Contestant player(Progress::AfterWins(Contestant::HuntWins));
    player.CloseHuntWindow();
    const int coins = player.Coins();
    player.SetOnline(false);
    player.Hunt().AddPendingEventItems(12);
    player.WaitFor("Offline");
    player.Tap("Level 18");
    player.WaitForPuzzle();
    const LevelId level = player.State().LevelController->CurLevelId;
    const auto rewards = player.State().RewardsController->RewardInfoProvider.GetLevelFinishRewardItems(
        *player.State().BalanceController->GetLevelInfoById(level));
    const int earned = GetRewardItem(rewards, CurrencyType::Soft)->Value;
    player.SetOnline(true);
    player.WaitUntil([&] { return player.Hunt().PendingItemsCount() == 0; }, "the network");
    player.SolveLevel();
    player.WaitFor("WinWindow/Buttons/Collect");
    CHECK(player.Sees("+" + std::to_string(earned)));
    player.Tap("WinWindow/Buttons/Collect");
    player.CollectReward();
    CHECK(player.Coins() == coins + earned + 20);
}

TEST_CASE("A hunt that one release lacks goes on where it was in the next") {
    bool isThere = true;
    const auto prepare = [&] {
        if (isThere) return;
        EditConfig("Events/CascadeEventConfig", "<event id=\"letters_2026_12_21\"", "<event id=\"other\"");
        EditConfig("Events/CascadeEventConfig", "start_time=\"2026-12-21\"", "start_time=\"2026-12-30\"");
    };
    Contestant player(Progress::AfterWins(Contestant::HuntWins), {.Prepare = prepare});
    player.CloseHuntWindow();
    player.Hunt().AddEventItems(12);
    player.CollectReward();
    isThere = false;
    player.AllowError("Created backupState");
    player.AllowError("The event other has no pattern");
    player.Restart();
    player.Wait(2);
    CHECK(!player.Hunt().IsEventActive());
    isThere = true;
    player.AllowError("started from backup");
    player.Restart();
    player.WaitFor("2/20");
}

TEST_CASE(
    "Whoever was in a stage that a release takes out wins the hunt with the next letter, and is paid once") {
    bool isShorter = false;
    Contestant player(
        Progress::AfterWins(Contestant::HuntWins), {.Prepare = [&] {
            if (!isShorter) return;
            EditConfig(
                "Events/CascadeEventConfig",
                R"(<stage required_items="30" reward_id="stage_3"><sub_stage required_items="15" reward_id="stage_3_half"/></stage>)",
                "");
            EditConfig("Events/CascadeEventPatternConfig", R"(<stage letter="O"/></pattern>)", "</pattern>");
        }});
    player.CloseHuntWindow();
    player.Hunt().AddEventItems(10 + 20 + 30 + 35);
    player.CollectReward();
    isShorter = true;
    player.Restart();
    player.WaitFor("39/40");
    CHECK(player.Hunt().GetTargetLetter() == "A");
    const int coins = player.Coins();
    player.Hunt().AddEventItems(1);
    player.CollectReward();
    CHECK(player.Sees("Reward/Done"));
    player.Hunt().AddEventItems(5);
    player.Wait(2);
    CHECK(player.Coins() == coins + 100);
}

TEST_CASE("A hunt that only the server's calendar knows goes on after a new version of the program") {
    Cdn cdn;
    bool isThere = true;
    Contestant player(Progress::AfterWins(Contestant::HuntWins), cdn.ClientInOutage([&] {
        if (!isThere)
            EditConfig("Events/CascadeEventConfig", "<event id=\"letters_2026_12_21", "<event id=\"other");
    }));
    player.CloseHuntWindow();
    player.Hunt().AddEventItems(12);
    player.CollectReward();
    player.Hunt().AddPendingEventItems(3);
    isThere = false;
    player.Restart();
    player.Wait(2);
    CHECK(!player.Hunt().IsEventActive());
    cdn.Mend();
    TakeNewestConfigs(player);
    player.WaitFor("5/20");
}

TEST_CASE("A hunt's window that is left open shows no time between two hunts") {
    Contestant player(Progress::AfterWins(Contestant::HuntWins));
    player.WaitFor("CascadeEventWindow/Content/Timer");
    player.LetPass(TimeSpan::FromDays(6));
    player.WaitUntil([&] { return !player.Sees("CascadeEventWindow/Content/Timer"); }, "the hunt's end");
    player.LetPass(TimeSpan::FromDays(3));
    player.WaitFor("CascadeEventWindow/Content/Timer");
}

TEST_CASE("A network that goes while the bar fills does not hold the main screen up") {
    Contestant player(Progress::AfterWins(Contestant::HuntWins));
    player.CloseHuntWindow();
    player.Hunt().AddEventItems(10);
    player.SetOnline(false);
    player.CollectReward();
    CHECK(!player.Find<CascadeEventView>()->IsFlowRunning());
}

TEST_CASE("An event whose pictures are missing is not on") {
    const auto prepare = [] { EditConfig("Events/CascadeEventConfig", "view_id=\"", "view_id=\"unknown_"); };
    Contestant player(Progress::AfterWins(Contestant::HuntWins), {.Prepare = prepare});
    player.Wait(2);
    CHECK(!player.Hunt().IsEventActive());
    CHECK(!player.Sees("Letters/Root"));
}

TEST_CASE("The bonuses of trophies and difficulty, which no flow pays, add up") {
    CHECK(CascadeEventController::CalculateTotalItemsCount(7, 2, true, 2) == 18);
    CHECK(CascadeEventController::CalculateTotalItemsCount(7, 2, false, 2) == 14);
    CHECK(CascadeEventController::CalculateTotalItemsCount(10, 3, true, 1) == 13);
}
