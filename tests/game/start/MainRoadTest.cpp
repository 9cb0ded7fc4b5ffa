/*
 * Plays through the main loop as a player would, by taps and waits on what is on the screen, and
 * looks into the game's state where the screen does not tell enough. The path runs from the start
 * over a win to the main screen and on into the next level.
 */
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/screens/room/StartStarter.h"
#include "support/Player.h"

using namespace Rerorod;

TEST_CASE("a new player gets from the start over the first win and the main screen into the next level") {
    Launch launch;
    std::string scene = "Level";
    SUBCASE("phrases") {}
    SUBCASE("crosswords") {
        launch.Arguments = {"--flag", "new_gameplay=true"};
        scene = "CrosswordsLevel";
    }
    Player player({}, launch);
    player.SolveLevel();
    player.WaitFor("WinWindow");
    player.Tap("Collect");
    player.WaitForScene("Start");
    player.Tap("Level 2");
    player.WaitForScene(scene);
    player.WaitFor("Level 2");

    // The win has to outlive the program: a player with no wins would open in a level again, one
    // with a saved win opens on the main screen.
    player.Restart();
    CHECK(player.Scene() == "Start");
    CHECK(player.Sees("Level 2"));
}

TEST_CASE("the main screen knows how the last level ended") {
    Player player(Progress::AfterWins(1));
    const std::pair<LevelFinishReason, PopupTrigger> cases[] = {
        {LevelFinishReason::LevelWon, PopupTrigger::LevelWon},
        {LevelFinishReason::LevelLost, PopupTrigger::LevelLost},
        {LevelFinishReason::PlayerLeft, PopupTrigger::Meta}};
    for (const auto& [reason, trigger] : cases) {
        Player::State().ProgressController->LastLevelFinishReason = reason;
        CHECK(StartStarter::GetSceneStartPopupTrigger() == trigger);
    }
}

TEST_CASE(
    "rewards that are still flying when the main screen ends are given once, and the next scene can be "
    "played") {
    Player player(Progress::AfterWins(1));
    const auto coins = [] {
        return Player::State().CurrencyController->GetCurrencyValue(CurrencyType::Soft);
    };
    // Read before the flow begins, so that the sum shows both mistakes: a lost reward would leave
    // +0, one given twice +200.
    const int before = coins();
    player.Find<StartStarter>()->TestRewardsFlow();
    player.Wait(0.2);
    Player::State().LevelController->StartLevel({{{"Rido"}, 1}});
    player.WaitForScene("Level");
    CHECK(coins() == before + 100);
    player.SolveLevel();
    player.WaitFor("WinWindow");
}
