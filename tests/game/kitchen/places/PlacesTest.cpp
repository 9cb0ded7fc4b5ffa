/*
 * Checks how places take, combine, cook, show and lose food, in the usual test kitchen or with
 * objects added through its plan. Each case builds its own Cook, after its plan is complete, and
 * then calls places directly wherever a tap would bring in other rules. Delays are tested from
 * both sides: one check shortly before the expected moment and one shortly after it.
 */
#include "game/kitchen/Cooking.h"
#include "game/kitchen/places/PlaceGroup.h"
#include "game/kitchen/rules/KitchenTrashManager.h"
#include "game/screens/level/LevelStarter.h"

TEST_CASE("Food that nobody wants is thrown away, unless the place has changed meanwhile") {
    Cook cook;
    const Heard<KitchenTrashFood> trashed;
    const auto trash = GameState::TryGetManager<KitchenTrashManager>();
    const std::string cheeseburger = "BurgerBuns BurgerCutletsReady Cheese";
    cook.FryBurger();
    CHECK(!trash->HasBadPlaces());  // the buns do not count, and one food is too little
    cook.Tap("Stove/Cheese");
    CHECK(cook.Place("Plate1").IsDish());
    cook.Place("Plate2").ReceiveFood(FoodModel("BurgerCutletsBurnt"));

    trash->RemoveBadFood();
    cook.Wait(0.3);
    CHECK(cook.On("Plate1") == cheeseburger);
    cook.Wait(0.3);
    // The removal takes effect between 0.3 and 0.6 seconds after the call. Three foods go but two
    // events are heard, one for each plate, and the buns stay.
    CHECK((cook.On("Plate1") == "BurgerBuns" && cook.On("Plate2") == "BurgerBuns" && trashed.size() == 2));

    cook.Place("Plate1").ReceiveFoods(Foods("BurgerCutletsReady Cheese"));
    cook.SeatVisitor(1, {"Cheeseburger"});
    CHECK(!trash->HasBadPlaces());
    // The removal is still pending when the burger is served and a new cutlet arrives. It was
    // meant for the old contents, so the cutlet must survive the two seconds that follow.
    cook.Place("Plate1").TryThrowAway();
    cook.Place("Plate1").TryServe();
    cook.Place("Plate1").TryCombine(FoodModel("BurgerCutletsReady"));
    cook.Wait(2);
    CHECK(cook.On("Plate1") == "BurgerBuns BurgerCutletsReady");

    SUBCASE("a press does not wait") {
        cook.Place("Plate1").ThrowToTrash();
        cook.TapAt({5, 5});
    }
    SUBCASE("without a manager") {
        // A delay of 100 seconds would outlast the wait below, so the plate can only be cleared in
        // time if the manager is not used. Registering it under another owner and then dropping
        // that owner's managers takes it out of the resolver.
        trash->EffectParams.ActualRemovalDelay = 100;
        struct Nobody : Engine::Component {
        } other;
        cook.State().ManagerResolver.AddManager(trash, &other);
        cook.State().ManagerResolver.UnregSceneScopedManagers(&other);
        cook.Place("Plate1").ThrowToTrash();
        cook.Wait(0.6);
    }
    CHECK(cook.On("Plate1") == "BurgerBuns");
}

TEST_CASE("An adding goes on the fullest plate, and only as often as it is ordered") {
    KitchenPlan plan;
    plan.CheckAddonsInOrder = true;
    plan.Machines[0].Portions = 2;
    Cook cook(plan);
    CHECK(!cook.Sees("Plate3"));
    cook.FryBurger();
    cook.FryBurger();
    cook.Tap("Stove/Cheese");
    CHECK(cook.Place("Plate1").Foods().size() == 2);
    cook.SeatVisitor(1, {"Cheeseburger"});
    // Before the order a tap added nothing. Now one cheese is ordered and two taps follow: the
    // first brings Plate1 from two foods to three, and the second must not reach Plate2.
    cook.Tap("Stove/Cheese");
    cook.Tap("Stove/Cheese");
    CHECK((cook.Place("Plate1").Foods().size() == 3 && cook.Place("Plate2").Foods().size() == 2));
}

TEST_CASE("A pan goes through its steps, and stops before the food would burn") {
    KitchenPlan plan;
    plan.Cooks("Bread").Foods.push_back({"DoughRaw"});
    plan.Rules.push_back({Foods("DoughRaw"), Foods("BreadRaw")});
    plan.Objects =
        R"(<object name="Effects"><CustomEffectView RerorodPlace="../../Stove/Pans/Pan1"><EffectViews>
        <item EffectView="Steam" State="Raw"/><item EffectView="Shine" State="Ready"/></EffectViews></CustomEffectView>
        <object name="Steam" size="9 9"><Image/></object><object name="Shine" size="9 9"><Image/></object></object>)";
    Cook cook(plan);
    BaseRerorodPlace& pan = cook.At<BaseRerorodPlace>("Pan1");
    CHECK((!cook.Sees("Steam") && !cook.Sees("Shine")));

    pan.Place()->ReceiveFood(FoodModel("DoughRaw"));
    // The added rule puts a step before the usual one, so the pan has to go on from DoughRaw
    // through BreadRaw to BreadReady without a new call.
    cook.WaitUntilOn("Pan1", "BreadRaw");
    CHECK((pan.IsRerorod() && pan.NextStateModel->After == Foods("BreadReady") && cook.Sees("Steam")));
    cook.WaitUntilOn("Pan1", "BreadReady");
    CHECK((!pan.IsRerorod() && cook.Sees("Shine") && !cook.Sees("Steam") &&
           !cook.Sees("InGameParentForControllers")));

    pan.Place()->FreePlace(true);
    cook.Tap("Cutlets");
    cook.Wait(1);
    // The cutlet is taken out in the middle of its step. The two seconds after it show that the
    // old step does not finish in an empty pan.
    pan.Place()->FreePlace(true);
    cook.Wait(2);
    CHECK((pan.Place()->IsEmpty() && !cook.Sees("Steam")));

    cook.Tap("Cutlets");
    cook.Wait(9);
    CHECK((cook.On("Pan1") == "BurgerCutletsReady" && pan.IsOverrerorod && !pan.IsRerorod()));
}

TEST_CASE("What is added to a pot joins the step that runs, or begins one of its own") {
    KitchenPlan plan;
    plan.Cooks("Rice").Cooks("Peas").Cooks("Egg");
    plan.Objects =
        R"(<object name="Pot"><FoodPlace/><SeparatedRerorodPlace AllowAdditivesDuringRerorod="true"/></object>)";
    Cook cook(plan);
    cook.At<BaseRerorodPlace>("Pot").Setup(MachineModel("SodaMachine"));
    FoodPlace& pot = cook.Place("Pot");
    pot.ReceiveFood(FoodModel("RiceRaw"));
    cook.Wait(1.5);
    // The peas join when the rice has had 1.5 seconds, and both are ready 0.6 seconds later. The
    // egg comes after that step has ended, so it needs a full one: not ready after 1.8 seconds,
    // ready after 2.2.
    pot.ReceiveFood(FoodModel("PeasRaw"));
    cook.Wait(0.6);
    CHECK(cook.On("Pot") == "RiceReady PeasReady");
    pot.ReceiveFood(FoodModel("EggRaw"));
    cook.Wait(1.8);
    CHECK(!pot.ContainsOnlyReady());
    cook.Wait(0.4);
    CHECK(cook.On("Pot") == "RiceReady PeasReady EggReady");
}

TEST_CASE("A place shows a food that was prepared in it instead of the pool's") {
    KitchenPlan plan;
    plan.Objects = R"(<object name="Jug"><FoodPlace CustomView="Views"/>
        <object name="Views"><CustomPlaceViewGroup CustomPlaceViews="Glass"/>
            <object name="Glass"><CustomPlaceView/><use template="TestKitchen/Foods/SodaReady" name="Prepared"/></object>
        </object></object>)";
    Cook cook(plan);
    FoodPlace& jug = cook.Place("Jug");
    jug.ReceiveFood(FoodModel("SodaReady"));
    CHECK(cook.Sees("Prepared"));
    jug.FreePlace(true);
    CHECK(!cook.Sees("Jug"));
    // The glass has a prepared view for SodaReady but none for Cheese, so the place has to show
    // itself again without it.
    jug.ReceiveFood(FoodModel("Cheese"));
    CHECK((cook.Sees("Jug") && !cook.Sees("Prepared")));
}
