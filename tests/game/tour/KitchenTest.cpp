/*
 * Runs a small kitchen up to its loss and looks at the bar and at the windows that follow, each
 * after a fixed wait. The kitchen has to lose first, since the later windows are reached from
 * there.
 */
#include "Tourist.h"
#include "game/screens/level/KitchenWindowsHelper.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/loss/LoseLastChanceWindow.h"
#include "game/screens/level/loss/PostLevelBoosterRecommendationWindow.h"
#include "support/TestKitchen.h"

// The stove and the guests are the tests' own; the bar above them and the windows are those that ship.
TEST_CASE("A kitchen's bar, and the windows of its loss") {
    KitchenPlan plan;
    plan.Orders = {{"Soda"}, {"Burger"}};
    plan.Visitors = 9;
    // So short a time, with hardly an order served, lets the level be lost without further steps.
    plan.Time = 12;
    plan.Target = {LevelTarget::money, 120};
    TestKitchen cook(plan, {.Prepare = CallPopupsOff}, Having(340, 34));
    Viewfinder viewfinder;
    const auto stop = [&](const std::string& name, double seconds) {
        cook.Wait(seconds);
        viewfinder.Look(name);
    };
    cook.Wait(4);
    cook.Tap("Sodas");
    stop("unused-kitchen", 3);

    cook.WaitFor<LoseLastChanceWindow>().SetupByBooster(BoosterType::CandleLight, [] {});
    stop("unused-last-chance", 1);
    // The first Close does not end the window but brings up its warning.
    cook.Tap("LoseLastChanceWindow/Close");
    stop("unused-last-chance-warning", 1);

    // Opened directly with a fixed booster, so the picture does not depend on the game's own
    // advice.
    CommonWindowsHelper::ShowWindow<PostLevelBoosterRecommendationWindow>([](auto& window) {
        window.InitForBooster(BoosterType::BookWorm);
        window.Init();
    });
    stop("unused-booster-advice-after-loss", 1);
    cook.Tap("Try with it");
    stop("unused-try-again", 2);
    cook.Tap("Boosters/CandleLight");
    stop("unused-feast", 2);
}
