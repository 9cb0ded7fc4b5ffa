#include "game/core/state/PauseController.h"
#include "game/debug/Tester.h"
#include "game/debug/cheats/KitchenCheats.h"

using namespace Rerorod;

TEST_CASE("the kitchen's cheats speed a level up, and lose it") {
    Tester tester;
    tester.StartLevel();
    tester.Show<KitchenLevel::LevelCheatsSubGroup>();
    tester.Press("Speed Up Game (x10)");
    CHECK(Tester::State().PauseController->CurTimeScale() == 10);
    tester.Press("Lose Level");
    CHECK(Tester::State().ProgressController->LastLevelFinishReason == LevelFinishReason::LevelLost);
    CHECK(Tester::Finished() == Tester::Wins);
}
