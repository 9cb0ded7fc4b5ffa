/*
 * Tries the cheats of a kitchen level in two settings. The first case uses a whole game and its
 * menu to restart, speed up and lose a level. The second builds a kitchen from a plan, shows the
 * same cheats there, and follows the count of served dishes while single orders and autoplay are
 * used.
 */
#include "game/core/state/PauseController.h"
#include "game/debug/Tester.h"
#include "game/debug/cheats/KitchenCheats.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "support/TestKitchen.h"

using namespace Rerorod;

TEST_CASE("the kitchen's cheats restart a level, speed it up, and lose it") {
    Tester tester;
    tester.StartLevel();
    tester.Show<KitchenLevel::LevelCheatsSubGroup>();
    const auto first = GameState::TryGetManager<LevelProcessManager>();
    tester.Press("Restart Level");
    // A restart shows in the manager being another one than before the press.
    tester.WaitUntil([&] { return GameState::TryGetManager<LevelProcessManager>() != first; },
                     "another attempt");
    tester.WaitForPuzzle();
    tester.Show<KitchenLevel::LevelCheatsSubGroup>();
    tester.Press("Speed Up Game (x10)");
    CHECK(Tester::State().PauseController->CurTimeScale() == 10);
    tester.Press("Lose Level");
    CHECK(Tester::State().ProgressController->LastLevelFinishReason == LevelFinishReason::LevelLost);
    CHECK(Tester::Finished() == Tester::Wins);
}

TEST_CASE("a kitchen plays itself for as long as the tester wishes") {
    KitchenPlan plan;
    plan.Orders = {{"Burger", "Soda"}};
    plan.Spawns = {1000};
    plan.Time = 500;
    // With 99 dishes to serve, the few served here cannot win the level.
    plan.Target = {LevelTarget::dish, 99};
    TestKitchen kitchen(plan);
    DebugHolder::Instance().SetCheatRoot(
        std::make_shared<CheatsRoot>(std::make_shared<KitchenLevel::LevelCheatsSubGroup>()));
    // Each press is followed by 4 seconds of play, and the result is the total so far, not what
    // the press added.
    const auto servedAfter = [&](const std::string& button) {
        Tester::Gui().Click(button);
        kitchen.Wait(4);
        return TestKitchen::Session().CurLevelTargetProgress();
    };
    kitchen.Wait(0.1);
    CHECK(servedAfter("V Show cheats V") == 0);
    CHECK(servedAfter("Complete One Order") == 0);

    // One order brings the count to 1, and autoplay serves the other two, which makes 3.
    kitchen.SeatVisitor(1, {"Burger", "Soda", "Soda"});
    CHECK(servedAfter("Complete One Order") == 1);
    CHECK(servedAfter("Autoplay Level") == 3);
    TestKitchen::Visitors().ResumeSpawnVisitor();
    kitchen.WaitUntil([] { return TestKitchen::Session().CurLevelTargetProgress() > 3; }, "a served arrival");
    // The second press ends autoplay. The new visitor's soda then stays unserved, and the count
    // stays at 5.
    CHECK(servedAfter("Autoplay Level") == 5);
    kitchen.SeatVisitor(2, {"Soda"});
    SUBCASE("until the time is up") {
        CHECK(servedAfter("Set Level Timer To 5s") == 5);
    }
    SUBCASE("or its limit is used up at once") {
        CHECK(servedAfter("Lose Level by Target") == 5);
    }
    kitchen.WaitFor("LoseLastChanceWindow");
}
