#include "game/core/levels/ProgressController.h"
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

    player.Restart();
    CHECK(player.Scene() == "Start");
    CHECK(player.Sees("Level 2"));
}
