/*
 * Follows visitors from spawning to leaving: their patience and hearts, who gets a dish first, who
 * finds a seat, and what happens when an order is broken or the game is paused. SeatVisitor puts a
 * visitor with given dishes on a chosen seat, while the plan's Spawns bring others by the clock. A
 * seat becomes free before the figure has walked out, so the two are checked apart.
 */
#include "Cooking.h"
#include "engine/motion/SkeletonGraphic.h"
#include "engine/ui/CanvasGroup.h"
#include "game/kitchen/orders/OrderHeart.h"
#include "game/kitchen/orders/OrderSlider.h"
#include "game/kitchen/orders/OrderView.h"
#include "game/kitchen/views/ObjectScaleAnimation.h"
#include "game/kitchen/visitors/VisitorView.h"

namespace {

// Follows pointers without checking them, so it may be asked only while a figure stands at the
// seat and plays an animation.
std::string MoodAt(int seat) {
    return TestKitchen::Seat(seat)
        .Owner()
        .Find("Visitor")
        ->GetComponentInChildren<Engine::SkeletonGraphic>()
        ->Skeleton()
        .Current()
        ->Name();
}

int HeartsAt(int seat) {
    return TestKitchen::Seat(seat).View->OrderSlider->LeftHeartsCount();
}

}  // namespace

TEST_CASE("A visitor loses patience, regains it with each dish, and leaves in the end") {
    KitchenPlan plan;
    plan.Wait = 8;
    Cook cook(plan);
    const Heard<OrderFailedOrderItem> failed;
    const Heard<VisitorLikeReceived> likes;
    VisitorOrderController& seat = cook.SeatVisitor(1, {"Soda", "Burger", "Burger"});
    // After 4.2 of 8 seconds about half the patience is used and 2 hearts are left; after 6.2 it
    // is 6.2 / 8 = 0.775, with 1 heart. The 5 seconds of pause do not add to it.
    cook.Wait(4.2);
    CHECK((MoodAt(1) == "wait" && HeartsAt(1) == 2));
    cook.Wait(2);
    CHECK((MoodAt(1) == "angry" && HeartsAt(1) == 1 && cook.Sees("Seat1/Bubble/Body/Patience/Frame")));

    cook.Visitors().PauseVisitors();
    cook.Wait(5);
    cook.Visitors().ResumeVisitors();
    CHECK(seat.UsedPatience() == doctest::Approx(0.78).epsilon(0.03));

    cook.Tap("Sodas");
    // Only 1.8 seconds were left before the soda, so a visitor still waiting after 7 more has had
    // patience given back.
    cook.Wait(7);
    CHECK((seat.IsWaiting() && failed.empty()));
    cook.WaitUntilFree(1);
    CHECK(
        (failed.size() == 2 && likes.empty() && cook.Session().LeftVisitorsCount() == 1 && HeartsAt(1) == 3));
    CHECK(cook.Sees("Seat1/Visitor"));
    cook.Wait(3);
    CHECK(!cook.Sees("Seat1/Visitor"));
}

TEST_CASE("A visitor whose patience was stopped and renewed does not count as lost") {
    KitchenPlan plan;
    plan.Wait = 2;
    Cook cook(plan);
    VisitorOrderController& seat = cook.SeatVisitor(1, {"Burger"});
    seat.BoostInLevelActive(true);
    // Longer than the whole patience of 2 seconds, so a value below 0.1 shows that the clock stood
    // still.
    cook.Wait(3);
    CHECK(seat.UsedPatience() < 0.1f);
    seat.FixLoseByLimit(LevelLimitType::nonLimit);
    cook.WaitUntilFree(1);
    CHECK(cook.Session().LeftVisitorsCount() == 0);
}

TEST_CASE("Dishes and boosters go to the visitor who needs them most") {
    KitchenPlan plan;
    plan.Wait = 12;
    Cook cook(plan);
    cook.SeatVisitor(1, {"Soda", "Burger"});
    cook.Wait(1);
    cook.SeatVisitor(2, {"Soda", "Cheeseburger"});
    cook.SeatVisitor(3, {"Burger"});
    cook.Wait(4);
    CHECK(HeartsAt(1) == 2);
    // The booster goes to seat 1, which has waited longest and regains its third heart; that
    // leaves seat 2 with less patience, so the soda that both want goes there.
    cook.Counter().OnBoosterSweetDreamActivated();
    cook.Wait(1.5);
    CHECK((HeartsAt(1) == 3 && HeartsAt(2) == 2));

    cook.Tap("Sodas");
    CHECK((cook.Seat(2).View->OrderAboutToBeCompleted() && !cook.Seat(1).View->OrderAboutToBeCompleted()));
    cook.Counter().OnBoostCompleteAllOrders();  // 9, 8 and 6 coins are open
    CHECK((cook.Seat(1).IsFreeOrder() && cook.Counter().AvailableCustomersCount() == 2));
    // Soda costs 3 and Burger 6: the soda served brought 3, and the boost completed just the order
    // worth most, 3 + 6 at seat 1.
    CHECK(cook.Session().FoodIncome() == 12);
}

TEST_CASE("Visitors who find no seat are owed, up to eight") {
    KitchenPlan plan;
    plan.Orders = {{"Soda"}};
    // Sixteen visitors come 0.1 seconds apart, more than there are seats; the 1000 then keeps new
    // ones away, so those heard after closing the orders are the owed ones.
    plan.Spawns = std::vector(16, 0.1f);
    plan.Spawns.push_back(1000);
    Cook cook(plan);
    cook.Wait(3);
    const Heard<VisitorSpawned> latecomers;
    for (int round = 0; round < 3; ++round) {
        cook.Counter().CloseAllOrders();  // some are still walking in
        cook.Wait(1.4);
    }
    CHECK(latecomers.size() == 8);
    CHECK(cook.Counter().FreeOrder() == &cook.Seat(1));
}

TEST_CASE("What a visitor did not get is ordered by the next ones, three dishes at most") {
    KitchenPlan plan;
    plan.CheckAddonsInOrder = true;
    plan.Orders = {{"Cheeseburger"}, {"Soda", "Soda"}};
    plan.Spawns = {1000};
    Cook cook(plan);
    cook.Visitors().ResetLevelOrders();
    const auto leaveUnserved = [&](int seat, const KitchenPlan::Names& dishes) {
        cook.SeatVisitor(seat, dishes).CloseOrder();
        cook.WaitUntilFree(seat);
        std::vector<size_t> sizes;
        for (const OrderModel& order : cook.Visitors().LevelOrders())
            sizes.push_back(order.OrderItems->size());
        return sizes;
    };
    CHECK(leaveUnserved(1, {"Soda", "Soda"}) == std::vector<size_t>{2, 2});
    CHECK(cook.Visitors().LevelOrders().front().ToString() == " SodaReady\n SodaReady\n");
    // The listed 2 + 2 dishes and the 3 missed ones make 7, spread as 3, 3 and 1 since an order
    // holds no more than three.
    CHECK(leaveUnserved(1, {"Burger", "Burger", "Burger"}) == std::vector<size_t>{3, 3, 1});
    CHECK(leaveUnserved(2, {"Burger"}) == std::vector<size_t>{1, 3, 1});
}

TEST_CASE("Nothing that goes wrong with an order keeps its seat taken") {
    KitchenPlan plan;
    plan.Dishes.push_back({"Pie", {"BurgerBuns", "Apples"}});
    plan.Spawns = {1000};
    Cook cook(plan);
    const auto order = [&](const KitchenPlan::Names& dishes) {
        return cook.Visitors().SpawnSpecialOrderVisitor(true, false, &cook.Seat(1), dishes);
    };

    for (const char* error : {"Can't find alias: Tea", "Alias is: ", "Order IsEmpty"})
        cook.ExpectError(error);
    CHECK(!order({"Soda", "Tea"}));

    // Here the visitor does come, unlike the one with the unknown Tea, and the seat must become
    // free again by itself.
    cook.ExpectError("An order of 4 dishes does not fit into 3 slots");
    CHECK(order({"Soda", "Soda", "Soda", "Soda"}));
    cook.WaitUntilFree(1);

    for (const char* error : {"Apples have no foodModel", "The key 'None' is missing"})
        cook.ExpectError(error);
    CHECK(order({"Soda", "Pie"}));
    cook.WaitUntilFree(1);
    CHECK(cook.Counter().GetReadyFoodOrdersCount(Foods("SodaRaw")) == 0);

    cook.SeatVisitor(1, {"Soda"}).View->RootCanvasGroup = nullptr;
    // Announced before FinishVisitors, which runs into the missing group; the promise must be
    // resolved all the same.
    cook.ExpectError("Used before it was set: CanvasGroup");
    const Engine::Promise<> left = cook.Visitors().FinishVisitors();
    cook.WaitUntil([&] { return left.IsResolved(); }, "the visitor to leave");
}

TEST_CASE("The hearts of one order do not burst in the next") {
    Cook cook;
    OrderSlider& bar = *cook.SeatVisitor(1, {"Soda"}).View->OrderSlider;
    for (const auto& heart : bar.Hearts) heart->DisappearanceTime = 1;
    bar.AnimateHeartHide(true);
    // The hide takes 1 second and is cut off after 0.15; the later wait of 2 outlasts it, so an
    // animation still running would show in the scale.
    cook.Wait(0.15);
    bar.InitializeHearts(3);
    cook.Wait(2);
    for (const auto& heart : bar.Hearts) CHECK(heart->HeartAnimation->Owner().Transform.LocalScale.X == 1);
}

TEST_CASE("Walks and checkmarks wait while the game is paused") {
    Cook cook;
    cook.SeatVisitor(1, {"Soda"});
    cook.Wait(2.5);
    cook.Tap("Sodas");
    cook.Visitors().SpawnSpecialOrderVisitor(false, true, &cook.Seat(2), {"Soda"});
    cook.Pause(5);
    CHECK((!cook.Seat(1).IsFree() && !cook.Seat(2).IsWaiting() && cook.Sees("Tray")));
    cook.WaitUntilFree(1);
    CHECK((cook.Seat(2).IsWaiting() && cook.Seat(2).Timer->IsPaused()));
}

TEST_CASE("Visitors who take each other's seat, or leave during a halt, all get out") {
    KitchenPlan plan;
    plan.Spawns = {1000};
    Cook cook(plan);
    const auto figures = [&] { return cook.Seat(1).Owner().GetComponentsInChildren<VisitorView>().size(); };
    cook.SeatVisitor(1, {"Burger"});
    const Engine::Promise<> gone = cook.Counter().IsAllVisitorsLeft();
    // A second visitor takes the seat while the first still has an open Burger order; that order
    // must drop out of the counts, or the counter would go on wanting it.
    cook.SeatVisitor(1, {"Soda"}).CloseOrder();
    cook.WaitUntilFree(1);
    CHECK((gone.IsResolved() &&
           cook.Counter().GetReadyFoodOrdersCount(Foods("BurgerBuns BurgerCutletsReady")) == 0));

    cook.Visitors().PauseVisitors();  // with that one on the way out
    cook.SeatVisitor(1, {"Soda"}).CloseOrder();
    cook.WaitUntilFree(1);
    // The seat is free although both figures are still there, held by the pause; only
    // ResumeVisitors lets them walk out.
    CHECK(figures() == 2);
    cook.Visitors().ResumeVisitors();
    cook.Wait(3);
    CHECK(figures() == 0);
}
