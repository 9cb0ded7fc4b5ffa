/*
 * Leads players through whole tutorial scripts, each in a kitchen built to hold what that script
 * looks for. With and the helpers around it write a plan with the needed machine, foods and dish
 * names; a TestKitchen is built from it, then a Lesson, and Open sets the script off. Follow plays
 * a list of moves against the script's current step. The later cases leave the straight path:
 * scripts armed twice, ended early or lacking their pieces, and what they must give back at the
 * end.
 */
#include "Lesson.h"
#include "game/events/ServiceEvents.h"
#include "game/kitchen/tutorials/AdditionTutorials.h"
#include "game/kitchen/tutorials/OvenTutorials.h"
#include "game/kitchen/tutorials/StoveTutorials.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "support/TestKitchen.h"

namespace {

using Names = KitchenPlan::Names;

/// The test kitchen with one more machine. It has a provider "Source", a place "Oven", a place "Dish", and a
/// provider for each add-on; its own object lies where the first tap goes. `{0}` in its members stands for
/// the food.
KitchenPlan With(const std::string& mechanic, const std::string& members, const std::string& machine,
                 const std::string& food, const std::string& alias, const Names& addons = {}) {
    KitchenPlan plan;
    plan.Cooks(food).Machines.push_back({machine, 1});
    plan.Foods.push_back({"Tray"});
    // The order of the stack matters: the tray, if the members mention one, then the cooked food,
    // then the add-ons as listed. For sushi that is Tray, RiceReady, Salmon, Avocado.
    Names dish{food + "Ready"};
    if (members.find("Tray") != std::string::npos) dish.insert(dish.begin(), "Tray");
    std::string providers, addings;
    // The dish lies at 300 and x grows before it is used, so the first add-on lies at 600 and the
    // second at 900.
    int x = 300;
    for (const std::string& addon : addons) {
        plan.Foods.push_back({addon});
        dish.push_back(addon);
        providers += Runtime::Format(R"(<use template="TestKitchen/Provider" name="{0}" position="{1} 0"/>)",
                                     addon, x += 300);
        addings += Runtime::Format(R"(<item Food="{0}" Upgrade="{0}" Provider="{0}"/>)", addon);
    }
    plan.Stacks(dish).Dishes.push_back({alias, dish});
    const bool hasSource = members.find("Source") != std::string::npos;
    // The members are formatted on their own first, because their {0} is the food while {0} out
    // here is the mechanic. Whichever piece is tapped first gets position 0, right on the
    // machine's object: the source if the members mention one, otherwise the oven. The other one
    // moves to -300.
    plan.Objects = Runtime::Format(R"(
        <object name="Machine" position="-300 0">
            <{0} MachineName="{1}" {2}>{3}</{0}>
            <use template="TestKitchen/Provider" name="Source" position="{4} 0"/>
            <use template="TestKitchen/Pan" name="Oven" position="{5} 0"><RerorodPlaceGroup AllPlaces="."/></use>
            <use template="TestKitchen/Plate" name="Dish" position="300 0"><PlaceGroup AllPlaces="."/></use>{6}
        </object>)",
                                   mechanic, machine, Runtime::Format(members, food),
                                   addons.empty() ? "" : "<Addings>" + addings + "</Addings>",
                                   hasSource ? 0 : -300, hasSource ? -300 : 0, providers);
    return plan;
}

KitchenPlan WithOven(const std::string& machine, const std::string& alias) {
    return With("AutoRerorodMechanic", R"(RawFoodName="{0}Raw" RerorodPlace="Oven" ReadyPlaces="Dish")",
                machine, "Cake", alias);
}

KitchenPlan WithStove(const std::string& machine, const std::string& food, const std::string& alias,
                      const Names& addons = {}) {
    return With("DefaultFryingMechanic",
                R"(BaseRerorodFoodName="{0}Raw" BaseRerorodFoodUpgrade="{0}Raw" PlateFoodName="Tray"
                RerorodFoodProvider="Source" RerorodPlaces="Oven" ReadyPlaces="Dish")",
                machine, food, alias, addons);
}

KitchenPlan WithSushi() {
    return With("AutoRerorodMechanic",
                R"(RawFoodName="{0}Raw" PlateFoodName="Tray" RerorodPlace="Oven" ReadyPlaces="Dish")",
                "RiceMachine", "Rice", "SushiAlias03", {"Salmon", "Avocado"});
}

KitchenPlan WithPizza() {
    KitchenPlan plan =
        With("AddThenFryMechanic",
             R"(BaseRawFoodName="{0}Raw" AutoFillRawPlaces="true" RawPlaces="Dish" RerorodPlaces="Oven")",
             "PizzaOven", "Dough", "Unbaked", {"CheeseRaw"});
    plan.Foods.push_back({"CheeseReady"});
    // The dish that With made, "Unbaked", holds DoughReady with CheeseRaw. The pizza that visitors
    // order needs both foods baked, and the raw pair has to be allowed as a stack so that the
    // cheese can go on the dough before baking.
    plan.Stacks({"DoughRaw", "CheeseRaw"}).Dishes.push_back({"PizzaAlias00", {"DoughReady", "CheeseReady"}});
    plan.Rules.push_back({Foods("DoughRaw CheeseRaw"), Foods("DoughReady CheeseReady")});
    // Gives a finished pizza a further stage, so one that is left in a running oven can still
    // burn.
    plan.Rules.push_back({Foods("DoughReady CheeseReady"), Foods("BurgerCutletsBurnt")});
    plan.Orders = {{"PizzaAlias00"}};
    return plan;
}

/// The usual burgers and sodas, by other names.
KitchenPlan Calling(const std::string& burger, const std::string& soda) {
    KitchenPlan plan;
    plan.Dishes.push_back({burger, {"BurgerBuns", "BurgerCutletsReady"}});
    plan.Dishes.push_back({soda, {"SodaReady"}});
    plan.Dishes.push_back({"BurgerAlias01", {"BurgerBuns", "BurgerCutletsReady", "Cheese"}});
    return plan;
}

/// At this step, and so many seconds later, the player taps that; nothing stands for a tap beside the holes.
struct Move {
    int32_t Step;
    std::string Target;
    double Delay = 0.2;
};

// Waits up to five seconds for the step of each move, then for its delay, and taps. Several moves
// may name the same step; the later ones then also prove that the tap before did not move the
// script on. Steps that pass without a tap are left out of the list.
void Follow(Player& player, const Lesson& lesson, const std::vector<Move>& moves) {
    for (const Move& move : moves) {
        player.WaitUntil([&] { return lesson.Step() == move.Step; }, "the step for " + move.Target, 5);
        player.Wait(move.Delay);
        move.Target.empty() ? player.TapAt(BesideTheHoles) : player.Tap(move.Target);
    }
}

template <class T>
std::shared_ptr<BaseTutorialHandler> New() {
    return std::make_shared<T>();
}

struct CheeseAndServe : BaseDefaultFryingAdditionTutorialHandler {
    CheeseAndServe()
        : BaseDefaultFryingAdditionTutorialHandler(
              "Serve", "Common",
              {"BurgerCutletsMachine", {"BurgerCutletsReady"}, "Cheese", "Cheeseburger", true}) {}
};

/// A script that lets the test use what scripts are made of.
struct OpenScript : BaseRerorodTutorialHandler {
    OpenScript() : BaseRerorodTutorialHandler("Open", "Common") {}
    void InitTutorial() override { Step(0); }

    using BaseRerorodTutorialHandler::CreateCustomers, BaseRerorodTutorialHandler::GetCustomerWithOrder,
        BaseRerorodTutorialHandler::FindVisitorOrderControllers, BaseRerorodTutorialHandler::SetVisitorsTimer,
        BaseRerorodTutorialHandler::PauseAllRerorodTimers, BaseRerorodTutorialHandler::PauseRerorodTimers,
        BaseRerorodTutorialHandler::SetPace, BaseRerorodTutorialHandler::TrySpawnFoods,
        BaseRerorodTutorialHandler::FreeFoodPlaces;
};

}  // namespace

TEST_CASE("Each script leads a player who follows its holes through all its steps") {
    struct Case {
        std::shared_ptr<BaseTutorialHandler> Script;
        int Steps;
        KitchenPlan Plan;
        std::vector<Move> Moves;
        /// What the step asks for is not what it points at.
        bool FirstHoleIsWide = false;
    };
    // Step 1 has no move: it passes by itself between the tap on the cutlets and the one on the
    // pan.
    const std::vector<Move> burger{{0, "Cutlets"}, {2, "Pan1"}, {3, "Plate1"}};
    const std::vector<Move> burgerAndSoda{{0, "Cutlets"}, {2, "Pan1"}, {3, "Plate1"}, {4, "Sodas"}};
    KitchenPlan kebab = With(
        "AutoCuttingMechanic",
        R"(ReadyFoodName="{0}Ready" FoodProviderUpgrade="MeatMachine" TapListener="Source" FoodProvider="Source" ReadyPlaces="Dish")",
        "MeatMachine", "Meat", "ShawarmaAlias00");
    const Case cases[] = {
        {New<GyozaTutorialHandler>(), 3, WithOven("GyozaMachine", "GyozaAlias"), {{0, "Oven"}}},
        {New<PavlovaTutorialHandler>(), 3, WithOven("PavlovaOven", "PavlovaAlias00"), {{0, "Oven"}}, true},
        {New<MuffinsTutorialHandler>(), 3, WithOven("MuffinOven", "MuffinAlias00"), {{0, "Oven"}}},
        {New<FrenchFriesTutorialHandler>(), 2, WithOven("FryerMachine", "FriesAlias"), {{0, "Oven"}}},
        {New<SushiTutorialHandler>(), 3, WithSushi(), {{0, "Oven"}, {1, "Salmon"}, {2, "Avocado"}}},
        {New<KebabTutorialHandler>(), 3, kebab, {{0, ""}, {0, "Source"}, {1, ""}, {2, "Source"}}},
        {New<MatchaMilkAdditionTutorialHandler>(),
         1,
         With("SeparatePlacesAutoCooker", R"(RawFoodName="{0}Raw" RerorodPlaces="Oven")", "MatchaTeacup",
              "Matcha", "MatchaAlias01", {"Milk"}),
         {{0, "Milk"}}},
        {New<MeatSauceTutorialHandler>(),
         1,
         WithStove("FriedFiletMignonMachine", "FriedFiletMignon", "FriedFiletMignonAlias04", {"Sauce"}),
         {{0, "Sauce"}}},
        {New<PancakesAddonTutorialHandler>(),
         1,
         WithStove("PancakesPan", "Pancakes", "PancakesAlias01", {"Cream"}),
         {{0, "Cream"}}},
        {New<BurgerCheeseTutorialHandler>(), 1, Calling("BurgerAlias00", "SodaAlias"), {{0, "Stove/Cheese"}}},
        {New<CheeseAndServe>(), 2, {}, {{0, "Stove/Cheese"}, {1, "Plate1"}}},
        {New<EggsTutorialHandler>(),
         3,
         WithStove("FriedEggsMachine", "Egg", "FriedEggsAlias00"),
         {{0, "Source"}, {2, "Oven"}}},
        {New<PekingDuckTutorialHandler>(),
         3,
         WithStove("PekingDuckOven", "Duck", "PekingDuckAlias00"),
         {{0, "Source"}, {2, "Oven"}},
         true},
        {New<PizzaTutorialHandler>(),
         4,
         WithPizza(),
         {{0, "CheeseRaw"}, {1, "Dish"}, {2, "Oven"}, {2, "CheeseRaw"}, {2, "Dish", 3}, {3, "Oven"}}},
        {New<BurgerOnlyTutorialHandler>(), 4, Calling("BurgerAlias00", "SodaAlias"), burger},
        {New<BurgerAndSodaTutorialHandler>(), 5, Calling("BurgerAlias00", "SodaAlias"), burgerAndSoda},
        {New<PancakesFirstPlayTutorialHandler>(), 5, Calling("PancakesAlias00", "CoffeeAlias00"),
         burgerAndSoda},
    };
    for (const Case& c : cases) {
        CAPTURE(c.Script->TutorialName());
        KitchenPlan plan = c.Plan;
        // The table is const, so the plan is copied before its target is raised to nine, which is
        // more than the visitors served in a script here.
        plan.Target.Count = 9;
        TestKitchen player(plan);
        const Lesson lesson(c.Script, c.Steps);
        if (c.FirstHoleIsWide) lesson.Settings->TutorialSteps[0].HoleScreens[0].HoleScale = {30, 30};
        int shown = 0;
        // Compares the step with a running count at each start, so steps must come as 0, 1, 2 with
        // none skipped or repeated. The total is compared with the number of steps at the end.
        QL::EventManager::Subscribe<TutorialStart>(
            &lesson, {&lesson, "count", [&](const TutorialStart&) { CHECK(lesson.Step() == shown++); }});

        Lesson::Open();
        // Nothing is waited for: opening the kitchen has to seat the script's visitor and stop the
        // others at once. They may come again when the lesson is done.
        CHECK(!player.Seat(1).IsFree());
        CHECK(!player.Visitors().SpawnActive());
        Follow(player, lesson, c.Moves);
        player.WaitUntil([&] { return lesson.IsDone(); }, "the end", 3);
        CHECK(shown == c.Steps);
        CHECK(player.Visitors().SpawnActive());
    }
}

TEST_CASE("A pizza that is done in the second oven does not halt the one in the first") {
    KitchenPlan plan = WithPizza();
    plan.Machines.back().Portions = 2;
    // Adds a second oven to the group by replacing a piece of the markup that With wrote. The
    // searched text has to match it to the letter; otherwise nothing is replaced and there is no
    // "Oven2" to fill.
    plan.Objects = Runtime::ReplaceAll(
        plan.Objects, R"(<RerorodPlaceGroup AllPlaces="."/></use>)",
        R"(<RerorodPlaceGroup AllPlaces="., Oven2"/><use template="TestKitchen/Pan" name="Oven2" position="-300 0"/></use>)");
    TestKitchen player(plan);
    const Lesson lesson(New<PizzaTutorialHandler>(), 4);
    Lesson::Open();
    Follow(player, lesson, {{0, "CheeseRaw"}, {1, "Dish"}, {2, "Oven"}});
    REQUIRE(player.On("Oven") == "");
    // "Oven2" gets its food a second before "Oven" and so is done first. By the final check "Oven"
    // has had three seconds, enough to finish if the other oven did not halt it.
    for (const char* oven : {"Oven2", "Oven"}) {
        player.Place(oven).ReceiveFoods(Foods("DoughRaw CheeseRaw"));
        player.Wait(1);
    }
    player.Wait(2);
    CHECK(player.On("Oven") == "DoughReady CheeseReady");
}

TEST_CASE("A script that is armed again begins anew, and heeds only the add-on that it points at") {
    TestKitchen player(WithSushi());
    const Lesson lesson(New<SushiTutorialHandler>(), 3);
    // A scene other than the kitchen must not set the script off, so it has no step yet.
    Lesson::Open(SceneType::Start);
    CHECK(lesson.Step() == -1);
    for (int round = 0; round < 2; ++round) {
        Lesson::Open();
        Follow(player, lesson, {{0, "Oven"}});
        player.Wait(1);  // of the machine's two seconds
        // The event is fired directly, so the script hears of the avocado whether or not a tap
        // could reach it. It must not count, since the next move still waits for step 1, the
        // salmon's.
        player.At<FoodProvider>("Machine/Avocado").OnTap.Fire(&player.At<FoodProvider>("Machine/Avocado"));
        Follow(player, lesson, {{1, "Salmon"}});
        CHECK(lesson.Step() == 2);
        lesson.Script->DeInitHandler();
        // After DeInitHandler the tap that would have finished step 2 must do nothing. Arming
        // again has to bring the script back to step 0, which the second round waits for.
        player.Tap("Avocado");
        CHECK(!lesson.IsDone());
        lesson.Arm();
    }
}

TEST_CASE("A script stays silent in a kitchen that lacks its pieces, and after it has ended") {
    TestKitchen player(WithOven("GyozaMachine", "GyozaAlias"));
    const Lesson lesson(New<GyozaTutorialHandler>(), 3);
    SUBCASE("another machine, and a single seat") {
        // The kitchen has the gyoza machine but not the one this script needs, and with seats 2 to
        // 4 off there is a single seat left. Neither script may show anything or seat a visitor.
        const Lesson other(New<PavlovaTutorialHandler>(), 3);
        for (int seat = 2; seat <= 4; ++seat) player.Seat(seat).Owner().SetActive(false);
        Lesson::Open();
    }
    SUBCASE("ended while the last visitor is still leaving") {
        // This visitor still has to leave when the script is set off, so the script is ended while
        // it waits. Nothing may follow once the seat is free.
        player.SeatVisitor(2, {"Soda"});
        Lesson::Open();
        lesson.Script->DeInitHandler();
    }
    player.Wait(3);
    CHECK(!TutorialView::Current()->IsActive());
    CHECK(player.Seat(1).IsFree());
}

TEST_CASE("What a script has paused, hurried or laid out is given back at its end") {
    TestKitchen player;
    const auto script = std::make_shared<OpenScript>();
    const Lesson lesson(script, 1);
    Lesson::Open();

    // Seats less than a unit apart have their order too.
    player.Seat(3).Owner().Transform.SetPosition(player.Seat(1).Owner().Transform.GetPosition() -
                                                 Engine::Vector3(0.6f, 0));
    CHECK(script->FindVisitorOrderControllers().front() == &player.Seat(3));
    // Five orders are more than the seats can take, which throws instead of seating a part of
    // them.
    CHECK_THROWS(script->CreateCustomers(Names(5, "Soda")));
    CHECK(script->CreateCustomers(Names{"Burger", "Soda"}).IsResolved());
    // The orders go to the seats from left to right. Seat 3 now lies to the left of seat 1, so it
    // takes the burger and seat 1 the soda.
    CHECK(script->GetCustomerWithOrder("Soda") == &player.Seat(1));
    player.Wait(1);
    // The value is the share of patience that is left: 0.25 left is 0.75 used. It has to stand
    // still through the 4.5 seconds waited before the check, and run on only after the script has
    // ended.
    script->SetVisitorsTimer(0.25f);

    // A pan does not take cheese, and the refusal is reported through the result.
    CHECK(!script->TrySpawnFoods({{{"Cheese"}, &player.Place("Pan2")}}));
    // The flag on the second entry decides what happens at the end: the cutlet on Plate1 is taken
    // away again, while the one marked false stays on Plate2. The buns remain on both.
    CHECK(script->TrySpawnFoods({{{"BurgerCutletsReady"}, &player.Place("Plate1")},
                                 {{"BurgerCutletsReady"}, &player.Place("Plate2"), false}}));
    for (const char* pan : {"Pan1", "Pan2"}) player.Place(pan).ReceiveFoods(Foods("BurgerCutletsRaw"));
    player.Wait(1.5);
    script->PauseRerorodTimers({&player.At<BaseRerorodPlace>("Pan1")});
    script->PauseAllRerorodTimers();
    script->SetPace({&player.At<BaseRerorodPlace>("Pan1")}, 999);
    player.Wait(3);
    // Without the pause this cutlet would be done by now. After the script ends, one more second
    // is enough, so the time it had before the pause still counts.
    CHECK(player.On("Pan2") == "BurgerCutletsRaw");
    CHECK(player.Seat(1).UsedPatience() == doctest::Approx(0.75).epsilon(0.01));

    script->SkipTutorial();
    player.Wait(1);
    CHECK(player.On("Pan1") == "BurgerCutletsRaw");
    CHECK(player.On("Pan2") == "BurgerCutletsReady");
    CHECK(player.On("Plate1") == "BurgerBuns");
    CHECK(player.On("Plate2") == "BurgerBuns BurgerCutletsReady");
    CHECK(player.Seat(1).UsedPatience() > 0.77f);

    // What the player builds on that plate afterwards is not the script's to take.
    CHECK(player.Place("Plate1").TryCombine(FoodModel("BurgerCutletsReady")));
    // The script's list of foods to take back must be empty after its end; otherwise this call
    // would remove the player's own cutlet.
    script->FreeFoodPlaces(false);
    CHECK(player.On("Plate1") == "BurgerBuns BurgerCutletsReady");

    // The error has to be announced before the call that reports it. An empty list is rejected
    // through the promise, whereas too many orders threw.
    player.ExpectError("[Open] visitors is empty");
    CHECK(script->CreateCustomers(Names()).IsRejected());
}
