/*
 * Plays levels from start to end and checks how they are won, lost or prolonged. A KitchenPlan
 * holds the orders, limits and target; a Cook built from it runs the level, taps objects by their
 * path and lets game time pass. Heard objects collect fired events from the moment they are made,
 * so the place of their declaration decides what a count covers. Session, seats and windows are
 * then read through the Cook.
 */
#include "Cooking.h"
#include "game/config/boosters/BalanceInfo.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/windows/WindowManager.h"
#include "game/kitchen/orders/OrderView.h"
#include "game/kitchen/rules/CombinedLevelTypeHandler.h"
#include "game/kitchen/rules/TimeLevelTypeHandler.h"
#include "game/kitchen/rules/VisitorsLevelTypeHandler.h"
#include "game/screens/level/loss/LoseLastChanceWindow.h"
#include "game/screens/level/win/WinWindow.h"
#include "support/SoundRecorder.h"

TEST_CASE("A cook fries, builds and serves, and wins when the last visitor has left") {
    KitchenPlan plan;
    plan.Orders = {{"Cheeseburger", "Soda"}, {"Burger"}};
    plan.Visitors = 2;
    plan.Time = 60;
    plan.Target = {LevelTarget::money, 20};
    Cook cook(plan);
    const Heard<CoinDeliveryFinished> coins;

    // Cheese goes on only after the cutlet: this early tap leaves the plate at BurgerBuns, while
    // the same tap after the cutlet adds Cheese.
    cook.Tap("Stove/Cheese");
    cook.Tap("Cutlets");
    cook.Tap("Pan1");
    CHECK(cook.On("Pan1") == "BurgerCutletsRaw");
    CHECK(cook.On("Plate1") == "BurgerBuns");
    CHECK(cook.Sees("InGameParentForControllers/Timer"));
    cook.WaitForOrder(2);
    cook.Tap("Pan1");
    cook.Tap("Stove/Cheese");
    CHECK(cook.On("Plate1") == "BurgerBuns BurgerCutletsReady Cheese");
    CHECK(cook.On("Pan1") == "");
    cook.Tap("Cutlets");
    cook.Wait(1);
    if (const char* file = std::getenv("ORVANTA_KITCHEN_SHOT")) cook.Shot(file);

    cook.Tap("Plate1");
    CHECK(cook.On("Plate1") == "BurgerBuns");
    CHECK(cook.Sees("Plate1/Tray"));
    cook.Tap("Sodas");
    CHECK(cook.On("Cup1") == "SodaRaw");
    cook.Tap("Sodas");  // nobody wants another
    CHECK(cook.On("Cup2") == "SodaReady");
    cook.WaitUntilFree(1);
    CHECK((coins.size() >= 10 && !cook.Sees("Tray") && !cook.Sees("Seat1/Bubble")));

    cook.Tap("Pan1");
    cook.Tap("Plate1");
    CHECK(cook.Session().IsLevelActive());
    cook.WaitFor<WinWindow>();
    const LevelProcessManager& session = cook.Session();
    // The dishes bring 8 for the Cheeseburger, 3 for the Soda and 6 for the Burger, so 17; with 6
    // in tips the progress is 23, past the target of 20.
    CHECK(std::vector{session.FoodIncome(), session.TotalTips(), session.CurLevelTargetProgress(),
                      session.ServedVisitorsCount()} == std::vector{17, 6, 23, 2});
    CHECK(cook.Seat(3).Timer == nullptr);
    cook.Tap("WinWindow/Buttons/Collect");
    cook.WaitForScene("Start");
}

TEST_CASE("A level that misses its target offers a last chance when its visitors are gone") {
    KitchenPlan plan;
    plan.Orders = {{"Soda"}};
    plan.Visitors = 2;
    plan.Wait = 3;
    plan.Target = {LevelTarget::like, 4};
    Cook cook(plan);
    const Heard<LevelAttemptVisitorsLeft> chances;
    cook.SeatVisitor(4, {"Burger"}, true);  // a tutorial's visitor does not count
    cook.WaitForOrder(1);
    cook.Wait(0.3);
    cook.Tap("Sodas");
    cook.WaitFor<LoseLastChanceWindow>();
    CHECK(chances.size() == 1);
    // The single soda served brings 3 likes, one short of the target, so the level cannot be won
    // when the second visitor leaves with nothing.
    CHECK(cook.Session().CurLevelTargetProgress() == 3);
    CHECK(cook.Session().LeftVisitorsCount() == 2);
}

TEST_CASE("Who declines the last chance has lost the level, once") {
    // Three ways to turn the chance down, by button, by back key and by hiding all windows from
    // code, are paired with different limits.
    const struct {
        float Time;
        int Visitors;
        void (*Close)(Cook& cook);
    } cases[] = {
        {3, 0, [](Cook& cook) { cook.Tap("LoseLastChanceWindow/Close"); }},
        {0, 1, [](Cook& cook) { cook.PressBack(); }},
        {3, 9, [](Cook&) { WindowManager::Get().TryToHideAllWindows(); }},
    };
    for (const auto& [time, visitors, close] : cases) {
        CAPTURE(time);
        CAPTURE(visitors);
        KitchenPlan plan;
        plan.Orders = {{"Burger"}};
        plan.Wait = 1;
        plan.Time = time;
        plan.Visitors = visitors;
        Cook cook(plan);
        const Heard<LevelFinished> finishes;
        const int won = cook.State().ProgressController->TotalCompletedLevelsCount();
        cook.WaitFor<LoseLastChanceWindow>();
        cook.Wait(1);
        close(cook);
        cook.WaitForScene("Start");
        CHECK((finishes.size() == 1 && finishes.at(0).FinishReason == LevelFinishReason::LevelLost));
        CHECK(cook.State().ProgressController->TotalCompletedLevelsCount() == won);
        CHECK(!cook.State().RewardsController->HasPendingRewards(RewardsTrack::General));
    }
}

TEST_CASE("A last chance goes on with what it adds; with nothing, the level is at its limit again") {
    KitchenPlan plan;
    plan.Orders = {{"Soda"}};
    plan.Target = {LevelTarget::dish, 9};
    // Doctest runs the body once for each subcase, so a run has either the time limit or the
    // visitor limit, with the matching refill. Nothing is served, which keeps the target of 9
    // dishes out of reach.
    std::function<void()> add;
    SUBCASE("time") {
        plan.Time = 3;
        add = [] { TestKitchen::Session().CheatSetupLevelTime(8); };
    }
    SUBCASE("visitors") {
        plan.Visitors = 1;
        add = [] { EventManager::Fire(BoosterAdditionalVisitors{}); };
    }
    plan.Wait = 2;
    Cook cook(plan);
    // Hands the window its action, takes the offer and returns only when the button is gone;
    // otherwise the next call could find the window that is just closing.
    const auto takeChance = [&](const std::function<void()>& action) {
        cook.WaitFor<LoseLastChanceWindow>().SetupByBooster(BoosterType::CandleLight, action);
        cook.Tap("Buttons/Free");
        cook.WaitUntil([&] { return !cook.Sees("Buttons/Free"); }, "the window's end");
    };
    for (int round = 0; round < 2; ++round) {
        takeChance(add);
        cook.WaitForOrder(1);
        CHECK(cook.Session().IsLevelActive());
    }
    // An action that adds nothing leaves the limit reached, so the window must come back by
    // itself.
    takeChance([] {});
    cook.WaitFor<LoseLastChanceWindow>();
    cook.Tap("LoseLastChanceWindow/Close");
    cook.WaitForScene("Start");
}

TEST_CASE("The level waits for all visitors whom added time brings") {
    KitchenPlan plan;
    plan.Orders = {{"Soda"}, {"Burger"}};
    plan.Visitors = 2;
    plan.Spawns = {0.5f, 1000};
    plan.Time = 4;
    plan.Target = {LevelTarget::dish, 9};
    Cook cook(plan);
    cook.WaitFor<LoseLastChanceWindow>().SetupByBooster(
        BoosterType::CandleLight, [] { TestKitchen::Session().CheatSetupLevelTime(90); });
    cook.Tap("Buttons/Free");
    cook.WaitForOrder(2);
    // Declared after the first chance, so it counts only what comes later: nothing while seat 2 is
    // still occupied, then one event when that order is closed.
    const Heard<LevelAttemptVisitorsLeft> chances;
    cook.Tap("Sodas");
    cook.WaitUntilFree(1);
    CHECK(chances.empty());
    cook.Seat(2).CloseOrder();
    cook.WaitFor<LoseLastChanceWindow>();
    CHECK(chances.size() == 1);
}

TEST_CASE("Only their own booster brings extra visitors, and only when they find seats") {
    KitchenPlan plan;
    plan.Visitors = 9;
    Cook cook(plan);
    cook.Session().SetLastChanceWindowAppearance(false);
    const Heard<LevelTypeProgress> status;
    // UpdateTypeProgress fires the LevelTypeProgress event that status collects; the comma
    // operator runs it first and then returns the CurValue of that newest entry.
    const auto remaining = [&] { return cook.Session().UpdateTypeProgress(), status.back().CurValue; };
    EventManager::Fire(BoosterActivated{false, BoosterType::LetterClue});
    CHECK(remaining() == 9);

    // With three seats taken, too few are left for the booster's two visitors, so it logs the
    // error announced below and the count stays at 9 instead of becoming 11.
    for (const int seat : {1, 2, 3}) cook.SeatVisitor(seat, {"Soda"}, true);
    cook.ExpectError("Can't spawn visitors - not enough free visitors");
    EventManager::Fire(BoosterAdditionalVisitors{});
    CHECK(remaining() == 9);

    const Heard<LevelAttemptVisitorsLeft> chances;
    cook.Session().CheatLoseByTarget();
    cook.WaitUntilFree(3);
    CHECK(chances.size() == 1);

    const Heard<OrderFailedOrderItem> dishes;
    EventManager::Fire(BoosterAdditionalVisitors{});
    // The forced loss has used up the nine, so the two from the booster are all that remain.
    CHECK(remaining() == 2);
    cook.WaitForOrder(2);
    cook.Counter().CloseAllOrders();
    cook.WaitUntilFree(2);
    CHECK((dishes.size() == 5 && chances.size() == 2 && !cook.Visitors().SpawnActive()));
}

TEST_CASE("The clock stops for pauses, says once that time is up, and goes on with time that is bought") {
    KitchenPlan plan;
    plan.Time = 4;
    Cook cook(plan);
    LevelProcessManager& session = cook.Session();
    const auto& limits = dynamic_cast<CombinedLevelTypeHandler&>(*session.CurLevelTypeHandler);
    const Heard<LevelAttemptTimeLeft> chances;
    const Heard<LevelTypeProgress> status;
    session.SetLastChanceWindowAppearance(false);

    cook.Pause(5);
    session.PauseUpdateLevelHandler();
    cook.Wait(5);
    session.ContinueUpdateLevelHandler();
    // Neither pause moves the clock: of 4 seconds 1.5 are used, the remaining 2.5 are displayed as
    // 2, and visitors may still spawn although the status already says closed.
    cook.Wait(1.5);
    CHECK((status.back().InfoToDisplay == "2" && status.back().RestaurantClosed &&
           cook.Visitors().SpawnActive()));
    cook.Wait(1);
    CHECK(!cook.Visitors().SpawnActive());
    cook.Wait(3);
    // Running out of time ends the limit but not the session, which is what lets bought time carry
    // on with the same level.
    CHECK((chances.size() == 1 && !limits.IsLevelActive() && session.IsLevelActive()));

    session.CheatSetupLevelTime(3);
    CHECK(limits.IsLevelActive());
    SUBCASE("a win") {
        cook.SeatVisitor(1, {"Soda"});
        cook.Tap("Sodas");
        cook.WaitFor<WinWindow>();
        CHECK((chances.size() == 1 && status.back().InfoToDisplay == "0"));
    }
    SUBCASE("a loss, which waits for the visitors to leave") {
        session.SetLastChanceWindowAppearance(true);
        cook.SeatVisitor(1, {"Burger"});
        cook.WaitFor<LoseLastChanceWindow>();
        session.StartCompleteLevelWithRecommendation(BoosterType::CandleLight);
        // Checked straight after the call: the result stands at once, while the visitor still has
        // to walk out.
        CHECK((!session.IsLevelActive() && !session.IsWinLevel() && !cook.Seat(1).IsFree()));
        cook.WaitUntilFree(1);
    }
}

TEST_CASE("The clock ticks aloud in its last seconds, but not in a level that is over") {
    KitchenPlan plan;
    plan.Time = 14;
    Cook cook(plan);
    cook.Wait(3);
    // The recorder takes the place of the regular sound manager after 3 of the 14 seconds, with 11
    // left.
    ISoundManager::Instance()->Destroy();
    const auto sounds = Engine::SceneObject::Create("Ears")->AddComponent<SoundRecorder>();
    const auto ticking = [&] {
        cook.Wait(1.5);
        std::erase_if(sounds->Calls, [](const std::string& call) {
            return call.starts_with("load") || call.find("Clock") == call.npos;
        });
        return Runtime::Join("; ", sounds->Take());
    };
    // The ticking begins between 11 and 9.5 seconds before the end, for the call falls into this
    // 1.5 second wait.
    CHECK(ticking() == "pool (Common, Clock) True");
    cook.Session().StartCompleteLevel();
    CHECK(ticking() == "stop (Common, Clock) 0");
}

TEST_CASE("A kitchen knows the boosters of the balance, and those of its level") {
    Cook cook;
    // These numbers come from the balance, so a change there has to be repeated here; the booster
    // test above also counts on the 2 visitors.
    CHECK(TimeLevelTypeHandler::BoosterInfo().TimeForAd.Sec() == 20);
    CHECK(VisitorsLevelTypeHandler::BoosterInfo().VisitorsForAd == 2);
    CHECK(VisitorOrderController::FreezeTime().Sec() == 10);
    CHECK(!OrderView::IsBoosterActive(BoosterType::CandleLight));
}
