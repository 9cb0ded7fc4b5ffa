/*
 * Checks the kitchen's rules on small sets of data. Foods are written as words parted by spaces,
 * and Foods turns such a string into the model that the rule classes take. Only the timer test
 * builds a Cook, because it needs game time that passes.
 */
#include "Cooking.h"
#include "game/kitchen/model/FoodModelUtils.h"
#include "game/kitchen/model/OrderModel.h"
#include "game/kitchen/views/FoodLooks.h"
#include "game/kitchen/views/ViewBases.h"

TEST_CASE("A food's name tells how far it is cooked") {
    using enum RerorodState;
    // A name with both Raw and Ready counts as Ready, and one with Burnt counts as burnt even when
    // it ends in Raw. In a set, Raw outweighs Ready and Burnt outweighs Raw; conversion turns
    // EggRaw into EggReady but leaves BurntRaw alone.
    const struct {
        const char* Names;
        RerorodState State;
        const char* AsReady;
    } cases[] = {
        {"", Free, ""},
        {"Plate", Ready, "Plate"},
        {"RawReady", Ready, "RawReady"},
        {"EggRaw Plate", Raw, "EggReady Plate"},
        {"EggRaw BurntRaw", Burnt, "EggReady BurntRaw"},
    };
    for (const auto& [names, state, asReady] : cases) {
        CAPTURE(names);
        CHECK(FoodModelUtils::FoodsRerorodState(Foods(names)) == state);
        CHECK(FoodUtils::ConvertRawFoodToReady(Foods(names)) == Foods(asReady));
    }
    CHECK(FoodModel("BurntRaw").GetReadyFoodName() == "ReadyRaw");
}

TEST_CASE("The first rule for a set of foods counts") {
    CombinationInfo rules;
    rules.InitByObjects({{Foods("A"), Foods("X")},
                         {Foods("A"), Foods("C")},
                         {Foods("B"), Foods("Y Z")},
                         {Foods("A B"), Foods("AB")},
                         {Foods("E"), {}}});
    CHECK(rules.NextRerorodState(Foods("A A")) == Foods("X"));
    // A rule has to cover the whole set, in whatever order: B A takes the rule for A B, not the
    // earlier one for A alone.
    CHECK(rules.NextRerorodState(Foods("B A")) == Foods("AB"));
    CHECK((!rules.NextStateExists(Foods("A Q")) && !rules.NextStateExists(Foods("E"))));
    CHECK(rules.TransitAllFoodsToNextState(Foods("A Q B")) == Foods("X Q Y Z"));
    CHECK(rules.GetStateModelOfFirstSuitableFood(Foods("Q B A"))->ToString() == "B => Y");
}

TEST_CASE("A dish grows along its recipe") {
    const auto layer = [](const char* food, std::vector<DishLayer> upper = {}, const char* ignored = "") {
        return DishLayer{FoodModel(food), Foods(ignored), std::move(upper)};
    };
    DishBuildingInfo recipes;
    recipes.InitByObjects(
        {{layer("Bun", {layer("Meat", {layer("Cheese", {}, "Jam"), layer("Onion"), layer("Jam")})})}});
    // A food fits only directly above a layer that the dish already has, so Cheese needs Meat
    // below it. Jam is refused on Bun Meat Cheese because the Cheese layer lists it as ignored,
    // but it fits once Onion is there too.
    const struct {
        const char *Dish, *Adding;
        bool Fits;
    } cases[] = {
        {"Bun", "Meat", true},
        {"Meat Bun", "Cheese", true},
        {"Bun", "Cheese", false},
        {"Bun", "Meat Cheese", false},
        {"Meat", "Cheese", false},
        {"", "Bun", false},
        {"Bun Meat", "Meat", false},
        {"Bun Meat Fish", "Jam", false},
        {"Bun Meat Onion", "Cheese", true},
        {"Bun Meat Cheese Onion", "Jam", true},  // the failed branch has used the cheese up
        {"Bun Meat Cheese", "Jam", false},
    };
    for (const auto& [dish, adding, fits] : cases) {
        CAPTURE(dish);
        CAPTURE(adding);
        CHECK(recipes.IsAbleToAdd(Foods(dish), Foods(adding)) == fits);
    }
}

TEST_CASE("Copies of an order share their lists, and one empty dish empties it") {
    const OrderItemModel dish(Foods("A B"));
    OrderModel order({}, {dish, OrderItemModel(Foods("C"))}, false);
    const OrderModel copy = order;
    CHECK(copy.ToString() == " A B\n C\n");
    // Only C is cleared, through the list that both orders point to, yet the copy counts as empty
    // although A B is still in it.
    order.OrderItems->back().Clear();
    CHECK(copy.IsEmpty());
    order.Clear();
    CHECK(dish.IsEmpty());
}

TEST_CASE("Looks are chosen by level and by the number of foods") {
    const std::vector looks{1, 2, 3};
    CHECK(std::vector{AtLevel(looks, -1), AtLevel(looks, 7), AtLevel(std::vector<int>(), 0)} ==
          std::vector{1, 3, 0});
    const std::vector<FoodOffset> offsets{{2, {2, 0}}, {1, {1, 0}}, {4, {4, 0}}};
    CHECK(FoodOffsetUtils::GetOffset(offsets, 0).X == 0);
    CHECK(FoodOffsetUtils::GetOffset(offsets, 3).X == 1);
}

TEST_CASE("A timer ends once, whatever its own actions do to it") {
    Cook cook;
    int ends = 0;
    bool wasActive = false;
    std::shared_ptr<CallbackTimer> timer = CallbackTimer::Start(&cook.Seat(1), 2, [&] {
        ++ends;
        timer->Reset(9, 0);
        timer->PauseTimer();
        wasActive = timer->IsActive();
    });
    timer->SetDeltaTimeMultiplier(2);
    cook.Pause(3);
    // At double speed 0.8 seconds count as 1.6 of the 2, and the pause counts for nothing; the
    // next 0.4 bring it to 2.4 and the action runs.
    cook.Wait(0.8);
    CHECK(ends == 0);
    cook.Wait(0.4);
    timer->PlayTimer();
    cook.Wait(3);
    CHECK((ends == 1 && wasActive && !timer->IsActive()));

    const auto owner = Engine::SceneObject::Create("Owner");
    CallbackTimer::Start(owner, 1, [&] { ++ends; });
    // A timer goes with its owner, so the second action never adds to ends.
    owner->Destroy();
    cook.Wait(2);
    CHECK(ends == 1);
    // A duration of zero counts as finished instead of dividing by zero.
    CHECK(TimerState{0, 0}.NormalizedTime() == 1);
}
