/*
 * Sets one machine up in a test kitchen, plays it with taps and waits, and checks what its oven,
 * box and trays hold. WithMachine builds the scene around a mechanic given as markup; a case may
 * still change that plan, but has to do so before it builds a Cook from it. From then on the
 * pieces are reached by name in the running kitchen, which InBox looks up statically, so it needs
 * a live Cook.
 */
#include "game/kitchen/Cooking.h"
#include "game/kitchen/mechanics/AutoCuttingMechanic.h"
#include "game/kitchen/mechanics/AutoRerorodMechanic.h"
#include "game/kitchen/places/RerorodPlaceGroup.h"

namespace {

/// A machine of two portions for "Cake", with an "Oven", a "Box" that holds nothing at first, a jar of "Jam",
/// and the "Trays" "Tray1" and "Tray2".
KitchenPlan WithMachine(const std::string& mechanic) {
    KitchenPlan plan;
    plan.Cooks("Cake").Machines.push_back({"Machine", 2});
    plan.Foods.push_back({"Jam"});
    // The mechanic's markup is spliced in ahead of the other members, so paths in it such as
    // "Ovens/Oven" name objects declared further down in the same machine. An empty string leaves
    // the pans, box and trays without a mechanic.
    plan.Objects = R"(<object name="Machine">)" + mechanic + R"(
        <object name="Ovens" position="-600 0"><RerorodPlaceGroup AllPlaces="Oven"/><use template="TestKitchen/Pan" name="Oven"/></object>
        <use template="TestKitchen/Provider" name="Box" position="-340 0"><FoodProvider AutoFill="false"/></use>
        <use template="TestKitchen/Provider" name="Jam" position="-80 0"/>
        <object name="Trays" position="400 0" size="680 200">
            <Image/><TapListener/><PlaceGroup AllPlaces="Tray1, Tray2" GroupTapListener="."/>
            <use template="TestKitchen/Plate" name="Tray1" position="-210 0"/>
            <use template="TestKitchen/Plate" name="Tray2" position="210 0"/>
        </object></object>)";
    return plan;
}

size_t InBox() {
    return TestKitchen::At<FoodProvider>("Box").FoodModels.size();
}

}  // namespace

TEST_CASE("One batch of an oven fills all trays") {
    KitchenPlan plan = WithMachine(
        R"(<AutoRerorodMechanic MachineName="Machine" RawFoodName="CakeRaw" RerorodPlace="Ovens/Oven" ReadyPlaces="Trays" StartRerorodIfFilled="false"/>)");
    SUBCASE("unless it is locked") {
        plan.Machines.back().UnlockLevel = 50;
        CHECK(!Cook(plan).Sees("Machine"));
        return;
    }
    SUBCASE("and makes room") {
        Cook cook(plan);
        cook.Tap("Oven");
        cook.WaitUntilOn("Tray2", "CakeReady");
        cook.Tap("Oven");
        CHECK((cook.On("Oven") == "" && cook.On("Tray1") == "CakeReady"));

        auto& machine = cook.At<AutoRerorodMechanic>("Machine");
        // With AutoPlace off, a finished batch waits in the oven for a tap. Each tap below can
        // then be judged alone: refused while both trays are full, accepted once a serving has
        // emptied Tray1.
        machine.AutoPlace = false;
        machine.FillRerorodPlace();
        cook.WaitUntilOn("Oven", "CakeReady");
        cook.Tap("Oven");
        CHECK(cook.On("Oven") == "CakeReady");
        cook.SeatVisitor(1, {"Cake"});
        cook.Tap("Trays");
        CHECK(cook.On("Tray1") == "");
        cook.Tap("Oven");
        CHECK((cook.On("Oven") == "" && cook.On("Tray1") == "CakeReady"));
    }
}

TEST_CASE("A conveyor takes its breaks, stops when the trays are full, and goes on with a serving") {
    Cook cook(WithMachine(
        R"(<ConveyorRerorodMechanic MachineName="Machine" RawFoodName="CakeRaw" RerorodPlace="Ovens/Oven" ReadyPlaces="Trays" RerorodDelayMultiplier="0.5"/>)"));
    cook.WaitUntilOn("Tray1", "CakeReady");
    // Tray2 is still free here, so it is the break and not a lack of room that keeps the oven
    // empty. Later both trays are full and the oven stays empty for that reason instead.
    cook.Wait(0.8);
    CHECK(cook.On("Oven") == "");
    cook.WaitUntilOn("Tray2", "CakeReady");
    cook.SeatVisitor(1, {"Cake"});
    cook.Wait(2);
    CHECK(cook.On("Oven") == "");
    cook.Tap("Trays");
    CHECK(cook.On("Oven") == "CakeRaw");
}

TEST_CASE("An oven takes no more pizzas than are ordered") {
    KitchenPlan plan = WithMachine(
        R"(<AddThenFryMechanic MachineName="Machine" RawPlaces="Trays" RerorodPlaces="Ovens" AutoFillRawPlaces="true" BaseRawFoodName="CakeRaw" RequiredRawFoods="Jam">
        <Addings><item Food="Jam" Upgrade="Jam" Provider="Jam"/></Addings></AddThenFryMechanic>)");
    plan.Stacks({"CakeRaw", "Jam"}).Rules.push_back({Foods("CakeRaw Jam"), Foods("CakeReady Jam")});
    plan.Dishes.push_back({"Pizza", {"CakeReady", "Jam"}});
    Cook cook(plan);
    // A plain cake is ordered, so nothing may leave the tray yet. The first tap finds a base
    // without the Jam that RequiredRawFoods asks for; the second finds it complete, but with no
    // pizza ordered.
    cook.SeatVisitor(1, {"Cake"});
    cook.Tap("Tray1");
    cook.Tap("Jam");
    cook.Tap("Tray1");
    CHECK(cook.On("Oven") == "");
    cook.SeatVisitor(2, {"Pizza"});
    cook.Tap("Tray1");
    CHECK(cook.On("Tray1") == "CakeRaw");
    cook.WaitUntilOn("Oven", "CakeReady Jam");
    cook.Tap("Oven");
    CHECK(cook.Seat(2).IsFreeOrder());
}

TEST_CASE("A pan stocks its provider with as many portions as fit") {
    Cook cook(WithMachine(
        R"(<AddingCanBurnMechanic MachineName="Machine" RawFoodName="CakeRaw" RerorodPlace="Ovens/Oven" FoodProvider="Box"/>)"));
    // Each round bakes two portions: the box goes from 0 to 2, then to 3 although 2 + 2 would be
    // 4, and stays at 3. The oven is emptied even when part of the batch, or all of it, finds no
    // room.
    for (const size_t portions : {2, 3, 3}) {
        cook.Tap("Oven");
        cook.WaitUntilOn("Oven", "CakeReady");
        cook.Tap("Oven");
        CHECK((InBox() == portions && cook.On("Oven") == ""));
    }
}

TEST_CASE("A cut takes its time in the game, and none ends after the level") {
    KitchenPlan plan = WithMachine(
        R"(<AutoCuttingMechanic MachineName="Machine" ReadyFoodName="CakeReady" FoodProviderUpgrade="Machine" FoodProvider="Box" ReadyPlaces="Trays" TapListener="Ovens/Oven" PlateFoodName="BurgerBuns">
        <DishComponents><item Food="Jam"/><item Food="CakeReady" Upgrade="Machine" Provider="Box"/></DishComponents></AutoCuttingMechanic>)");
    plan.Stacks({"BurgerBuns", "CakeReady"});
    Cook cook(plan, {.ExpectedErrors = {"Item 'Jam' does not have a Provider assigned"}});
    cook.Tap("Box");
    cook.Tap("Oven");
    cook.Wait(1);
    // A second tap during a cut must neither start nor queue another, so the box ends with one
    // portion, not two.
    cook.Tap("Oven");
    // Five seconds of pause must add nothing to the cut. The second played before it and the four
    // after it are enough to end it.
    cook.Pause(5);
    CHECK(InBox() == 0);
    cook.Wait(4);
    CHECK(InBox() == 1);
    cook.At<AutoCuttingMechanic>("Machine").FillFoodProviderCompletely();
    cook.Tap("Box");
    CHECK((InBox() == 1 && cook.On("Tray1") == "BurgerBuns CakeReady"));

    cook.Tap("Oven");
    cook.Session().StartCompleteLevel();
    // A pause would hold back the cut as well and let the last check pass for the wrong reason.
    // Pauses are therefore cleared now and after every tenth of a second, for three seconds in
    // all.
    cook.State().PauseController->Clear();
    for (int i = 0; i < 30; ++i) {
        cook.Wait(0.1);
        cook.State().PauseController->Clear();
    }
    CHECK(InBox() == 1);
}

TEST_CASE("A cut needs an upgrade, and ends with its station") {
    // The body runs once per subcase. The first keeps an upgrade that the plan has, so a cut
    // begins and is broken off by Destroy; the second names one that it lacks, so no cut begins.
    std::string upgrade = "Machine";
    SUBCASE("the station is gone meanwhile") {}
    SUBCASE("the kitchen has no such upgrade") {
        upgrade = "Knife";
    }
    Cook cook(WithMachine(Runtime::Format(
        R"(<AutoCuttingMechanic MachineName="Machine" ReadyFoodName="CakeReady" FoodProviderUpgrade="{0}" FoodProvider="Box" ReadyPlaces="Trays" TapListener="Ovens/Oven"/>)",
        upgrade)));
    AutoCuttingMechanic& station = cook.At<AutoCuttingMechanic>("Machine");
    int cuts = 0;
    station.OnCutInitialized.Subscribe(&cuts, {&cuts, "count", [&cuts] { ++cuts; }});
    cook.Tap("Oven");
    CHECK(cuts == (upgrade == "Machine" ? 1 : 0));
    station.Destroy();
    cook.Wait(3);
    CHECK(InBox() == 0);
}

TEST_CASE("An oven takes from its provider only what that has, and its servings take addings") {
    KitchenPlan plan = WithMachine(
        R"(<AutoRerorodMechanic MachineName="Machine" RawFoodName="CakeRaw" RerorodPlace="Ovens/Oven" ReadyPlaces="Trays" RerorodFoodProvider="Box" BaseRerorodFoodUpgrade="Machine" PlateFoodName="BurgerBuns">
        <Addings><item Food="Jam" Upgrade="Jam" Provider="Jam"/></Addings></AutoRerorodMechanic>)");
    plan.Stacks({"BurgerBuns", "CakeReady", "Jam"})
        .Dishes.push_back({"Tart", {"BurgerBuns", "CakeReady", "Jam"}});
    Cook cook(plan);
    cook.Tap("Box");
    CHECK(cook.On("Oven") == "");
    cook.At<FoodProvider>("Box").ReceiveFood(Foods("CakeRaw"));
    cook.Tap("Box");
    CHECK(InBox() == 0);
    // One raw cake still yields the machine's two portions, one on each tray, laid on the plate
    // food.
    cook.WaitUntilOn("Tray2", "BurgerBuns CakeReady");

    cook.SeatVisitor(1, {"Tart"});
    cook.Tap("Jam");
    cook.Tap("Tray2");
    CHECK(!cook.Seat(1).IsFreeOrder());
    cook.Tap("Tray1");
    CHECK((cook.Seat(1).IsFreeOrder() && cook.On("Tray1") == "BurgerBuns"));
}

TEST_CASE("A cup with an adding is served or thrown away by itself, and fills again") {
    KitchenPlan plan = WithMachine(
        R"(<SeparatePlacesAutoCooker MachineName="Machine" RawFoodName="CakeRaw" RerorodPlaces="Ovens">
        <Addings><item Food="Jam" Upgrade="Jam" Provider="Jam"/></Addings></SeparatePlacesAutoCooker>)");
    plan.Stacks({"CakeReady", "Jam"}).Dishes.push_back({"Tart", {"CakeReady", "Jam"}});
    Cook cook(plan);
    cook.WaitUntilOn("Oven", "CakeReady");
    // A plain ready cup refuses to be thrown away: the jam below still finds the cake in it. With
    // jam added, the same call empties the cup, and raw food is back at once.
    cook.Place("Oven").TryThrowAway();
    cook.Tap("Jam");
    CHECK(cook.On("Oven") == "CakeReady Jam");
    cook.Place("Oven").TryThrowAway();
    CHECK(cook.On("Oven") == "CakeRaw");

    cook.WaitUntilOn("Oven", "CakeReady");
    cook.SeatVisitor(1, {"Tart"});
    cook.Tap("Jam");
    cook.Tap("Oven");
    CHECK((cook.Seat(1).IsFreeOrder() && cook.On("Oven") == "CakeRaw"));
}

TEST_CASE("What pans begin with cooks as long as anything else") {
    Cook cook(WithMachine(""));
    // No mechanic fills the pans here, so the group is given its first food directly. The checks
    // at 1.8 and 2.2 seconds enclose the two seconds that cooking takes.
    cook.At<RerorodPlaceGroup>("Ovens").Setup(MachineModel("Machine"), FoodModel("CakeRaw"));
    cook.Wait(1.8);
    CHECK(cook.On("Oven") == "CakeRaw");
    cook.Wait(0.4);
    CHECK(cook.On("Oven") == "CakeReady");
}
