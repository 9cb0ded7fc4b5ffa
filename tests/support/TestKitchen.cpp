/*
 * Builds a small cooking level out of a KitchenPlan and runs it inside the real game. The plan
 * becomes config, template and picture files before the game starts; the TestKitchen constructor
 * then puts visitors in place, takes over the building of the "Level" scene and starts a level. In
 * that scene KitchenSetUp registers managers, fills pools and connects the parts in Init, and adds
 * visitors and rules in PostInit. The accessors at the end reach into the running level, so they
 * need it to be there.
 */
#include "support/TestKitchen.h"

#include <doctest/doctest.h>

#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"
#include "engine/scenes/Scenes.h"
#include "engine/templates/TemplateLibrary.h"
#include "game/core/levels/KitchenConfigProvider.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/LevelParamsManager.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/VisitorsController.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/orders/FlyingItemsManager.h"
#include "game/kitchen/places/FoodPlace.h"
#include "game/kitchen/places/RerorodTimerHolder.h"
#include "game/kitchen/pools/FlyingOrdersPool.h"
#include "game/kitchen/pools/LevelPoolsHolder.h"
#include "game/kitchen/pools/TimerPoolsHolder.h"
#include "game/kitchen/rules/BaseLevelTargetHandler.h"
#include "game/kitchen/rules/BaseLevelTypeHandler.h"
#include "game/kitchen/rules/CombinedLevelTypeHandler.h"
#include "game/kitchen/rules/KitchenTrashManager.h"
#include "game/kitchen/rules/TimeLevelTypeHandler.h"
#include "game/kitchen/rules/VisitorsLevelTypeHandler.h"
#include "game/kitchen/visitors/VisitorsHolder.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/LevelStarter.h"
#include "game/screens/level/hud/kitchen/KitchenTopUI.h"
#include "game/screens/level/income/KitchenIncomeHandlers.h"
#include "game/screens/rewards/flight/RewardsCollectionAnimator.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "runtime/Text.h"
#include "support/Archives.h"
#include "support/TestKitchenTemplates.h"

using namespace Rerorod;
using Runtime::Format;

// Splits at spaces and skips empty parts, so doubled spaces do no harm and an empty text gives an
// empty list.
FoodList Foods(const std::string& names) {
    FoodList foods;
    for (const std::string& name : Runtime::Split(names, " ", Runtime::EmptyParts::Skip))
        foods.emplace_back(name);
    return foods;
}

// The default kitchen: burgers with or without cheese, and soda. Foods are tied together by name
// alone, so a name used in a dish, rule or stack has to be spelled as in the list of foods.
KitchenPlan::KitchenPlan() {
    const auto cutlet = [](const char* color) {
        // Shapes are drawn around the origin, which addPicture later moves to the middle of the
        // picture.
        return Format(R"(<rect x="-80" y="-5" width="160" height="36" rx="18" fill="{0}"/>)", color);
    };
    const auto cup = [](const char* color) {
        return Format(R"(<path d="M-45-65h90l-14 130h-62z" fill="{0}" stroke="#23739A" stroke-width="6"/>)",
                      color);
    };
    Foods = {
        {"BurgerBuns", 1, false,
         R"(<path d="M-75-20a75 45 0 0 1 150 0zM-75 32h150v26h-150z" fill="#E0A050"/>)"},
        {"BurgerCutletsRaw", 0, false, cutlet("#F08080")},
        {"BurgerCutletsReady", 5, false, cutlet("#7A4020")},
        {"BurgerCutletsBurnt", 0, false, cutlet("#202020")},
        {"Cheese", 2, true, R"(<path d="M-85-18h170l-85 32z" fill="#FFD21E"/>)"},
        {"SodaRaw", 0, false, cup("#FFFFFF")},
        {"SodaReady", 3, false, cup("#E94B35")},
    };
    Machines = {{"BurgerCutletsMachine"}, {"SodaMachine"}};
    Dishes = {{"Burger", {"BurgerBuns", "BurgerCutletsReady"}},
              {"Cheeseburger", {"BurgerBuns", "BurgerCutletsReady", "Cheese"}},
              {"Soda", {"SodaReady"}}};
    // Each rule turns the first foods into the second. A ready cutlet has a further rule with a
    // burning timer, while ready soda has none and so stays as it is. The leading colons are
    // needed because the member Foods hides the function of that name.
    Rules = {{::Foods("BurgerCutletsRaw"), ::Foods("BurgerCutletsReady")},
             {::Foods("BurgerCutletsReady"), ::Foods("BurgerCutletsBurnt"), TimerType::Burning},
             {::Foods("SodaRaw"), ::Foods("SodaReady")}};
    Stacks({"BurgerBuns", "BurgerCutletsReady", "Cheese"});
}

// Adds a raw food, a ready one, the rule between them and a dish made of the ready one alone.
// Cooks("Fries") gives FriesRaw, FriesReady and the dish Fries; a machine or a stack has to be
// added separately.
KitchenPlan& KitchenPlan::Cooks(const std::string& name) {
    Foods.push_back({name + "Raw"});
    Foods.push_back({name + "Ready", 4});
    Rules.push_back({::Foods(name + "Raw"), ::Foods(name + "Ready")});
    Dishes.push_back({name, {name + "Ready"}});
    return *this;
}

// Adds one recipe, in which each food lies in the upper layers of the food before it. Buns, cutlet
// and cheese give the first layer buns, above it the cutlet, and above that the cheese. The
// pointer stays valid, because Recipes grows only for the first food and later ones go into the
// newest layer's own list. An empty list adds no recipe.
KitchenPlan& KitchenPlan::Stacks(const Names& layers) {
    DishLayer* layer = nullptr;
    for (const std::string& food : layers) {
        layer = layer ? &layer->UpperLayers.emplace_back() : &Recipes.emplace_back().FirstDishLayer;
        layer->Food = FoodModel(food);
    }
    return *this;
}

namespace {

constexpr float KitchenSpawnBlockTime = 2;

// Writes the plan as the XML of a kitchen config. Machines and foods refer to an upgrade of their
// own name, so the upgrades are collected in the same loops.
std::string KitchenConfigOf(const KitchenPlan& plan) {
    std::string upgrades, machines, foods, aliases;
    // The three levels of an upgrade are identical, so prices and cooking times do not depend on
    // which of them the player has.
    const auto addUpgrade = [&](const std::string& name, const std::string& step) {
        upgrades +=
            Format(R"(<upgrade name="{0}"><level {1}/><level {1}/><level {1}/></upgrade>)", name, step);
    };
    for (const auto& machine : plan.Machines) {
        addUpgrade(machine.Name,
                   Format(R"(portions="{0}" cook_time="{1}s" overcook_time="5s" unlock_level="{2}")",
                          machine.Portions, machine.CookSeconds, machine.UnlockLevel));
        machines += Format(R"(<machine name="{0}" upgrade="{0}"/>)", machine.Name);
    }
    for (const auto& food : plan.Foods) {
        addUpgrade(food.Name, Format(R"(food_price="{0}")", food.Price));
        foods += Format(R"(<food name="{0}" upgrade="{0}" isAddon="{1}"/>)", food.Name,
                        food.IsAddon ? "true" : "false");
    }
    // The separator closes one food element and opens the next, so names joined inside the single
    // written element come out as one element each: two foods, two elements.
    for (const auto& dish : plan.Dishes)
        aliases += Format(R"(<alias name="{0}"><food name="{1}"/></alias>)", dish.Name,
                          Runtime::Join(R"("/><food name=")", dish.Foods));
    return Format(
        R"(<root><kitchen name="Rido" check_addons_in_order="{0}"><upgrades>{1}</upgrades><machines>{2}</machines>
        <foods>{3}</foods><aliases>{4}</aliases><visitors><visitor name="Anna"/></visitors></kitchen></root>)",
        plan.CheckAddonsInOrder ? "true" : "false", upgrades, machines, foods, aliases);
}

// Wraps the launch's own Prepare in one that first adds the kitchen's files.
Launch WithKitchenContent(const KitchenPlan& plan, Launch launch) {
    // The capture takes the old Prepare before the assignment replaces it. The plan is copied,
    // because the function outlives this call.
    launch.Prepare = [plan, prepare = launch.Prepare] {
        Engine::Resources& files = Engine::Resources::Shared();
        files.Add("Configs/Balance/KitchenConfig_Rido.xml", KitchenConfigOf(plan));
        // The kitchen "Rido" gets a copy of the shipped English level list under its own name;
        // value() throws if that list is absent.
        files.Add("Configs/Balance/GameLevelsConfig_Rido.xml",
                  files.Text("Configs/Balance/GameLevelsConfig_en.xml").value());
        // The plan's objects take the place of the marker in whichever templates contain it.
        for (const auto& [name, text] : TestKitchenTemplates)
            files.Add(Format("TestKitchen/{0}.xml", name),
                      Runtime::ReplaceAll(text, "{objects}", plan.Objects));

        const auto addPicture = [&](const std::string& name, int width, int height,
                                    const std::string& shape) {
            // The group is shifted by half the size, so a shape drawn around the origin is
            // centred: by 100 and 80 for a food of 200 by 160.
            files.Add(
                "TestKitchen/" + name + ".svg",
                Format(
                    R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{1}"><g transform="translate({2} {3})">{4}</g></svg>)svg",
                    width, height, width / 2, height / 2, shape));
        };
        addPicture(
            "Figure", 240, 400,
            R"(<circle cy="-120" r="75" fill="#F0BE85"/><rect x="-110" y="-40" width="220" height="240" rx="50" fill="#45A9D6"/>)");
        // Sorting orders follow the plan's list, starting at 1: in the default plan the buns get
        // 1, the ready cutlet 3 and the cheese 5. Moving a food within the list changes its order.
        int order = 0;
        for (const auto& food : plan.Foods) {
            addPicture("Pictures/" + food.Name, 200, 160, food.Svg);
            files.Add("TestKitchen/Foods/" + food.Name + ".xml",
                      Format(R"(<object layer="UI"><FoodController Food="{0}" Upgrade="{0}"/>
                <SpriteFoodView LevelSprites="TestKitchen/Pictures/{0}" SortingOrder="{1}"/></object>)",
                             food.Name, ++order));
        }
        // Runs last, so a test's own Prepare finds the kitchen's files in place and can add to or
        // replace them.
        if (prepare) prepare();
    };
    return launch;
}

/// Gives the parts of a kitchen what they need of each other, before any of them starts.
struct KitchenSetUp : BaseLevelComponent {
    int32_t RunOrder() const override { return -1000; }

    void Init(LevelStarter& starter) override {
        AddManagers(starter);
        FillPools(starter);
        ConnectParts();
        // The plan's hook sees registered managers, filled pools and connected places, but it runs
        // before PostInit brings the visitors and rules.
        if (Plan.Prepare) Plan.Prepare(starter);
    }

    // The visitors are started last, once the rules that limit and count them are set. AddRules
    // needs the session's LevelProcessManager, which nothing here registers, so it must be
    // available by now.
    void PostInit(LevelStarter& starter) override {
        const auto visitors =
            std::make_shared<VisitorsManager>(Find<VisitorsHolder>(), Find<FoodPoolsHolder>());
        GameState::Instance().ManagerResolver.AddManager(visitors, &starter);
        AddRules();
        visitors->StartLevel();
    }

    void AddManagers(LevelStarter& starter) const {
        GameState::Instance().KitchenController->SetProvider(LevelHandlerType::Regular,
                                                             std::make_shared<NormalKitchenConfigProvider>());
        const auto parameters = std::make_shared<LevelParamsManager>(CurrentKitchenLevelId());
        parameters->Timer = QL::TimeDelta::FromSec(Plan.Time);
        parameters->Wait = QL::TimeDelta::FromSec(Plan.Wait);
        parameters->Spawns = Plan.Spawns;
        // Orders stays unset when the plan has none, which is not the same as a list that is set
        // but empty.
        if (!Plan.Orders.empty()) parameters->Orders.emplace();
        for (const auto& dishes : Plan.Orders) parameters->Orders->push_back({dishes});

        ManagerResolver& managers = GameState::Instance().ManagerResolver;
        managers.AddManager(parameters, &starter);
        managers.AddManager(std::make_shared<UpgradeManager>(CurrentKitchenLevelId()), &starter);
        managers.AddManager(std::make_shared<KitchenTrashManager>(), &starter);
    }

    // Fills the pools from the plan's objects directly. Foods are looked up under the paths that
    // WithKitchenContent wrote, so both must build the name in the same way.
    void FillPools(LevelStarter& starter) const {
        const auto rules = std::make_shared<CombinationInfo>();
        rules->InitByObjects(Plan.Rules);
        starter.CombinationInfo = rules;
        const auto recipes = std::make_shared<DishBuildingInfo>();
        recipes->InitByObjects(Plan.Recipes);
        starter.DishBuildingInfo = recipes;

        FoodControllers foods;
        for (const auto& food : Plan.Foods)
            foods.push_back(
                Engine::Templates().Model("TestKitchen/Foods/" + food.Name)->GetComponent<FoodController>());
        Find<FoodPoolsHolder>()->InitByObjects(
            foods, [](const std::string& upgrade) { return CurrentUpgradeLevel(upgrade); });
        // The rules decide how many timers there are, so they have to be initialised before this.
        Find<TimerPoolsHolder>()->InitByObjects(
            rules->TimersCount(),
            {Engine::Templates().Model("TestKitchen/Timer")->GetComponent<RerorodTimerView>()});

        // The starter and this function share one manager. Its coins are built as children of its
        // object, as many as one order needs, and must be in the list before Init.
        const auto coins = starter.FlyingItemsManager = Find<FlyingItemsManager>();
        for (int i = 0; i < FlyingItemsManager::CoinsForOneOrder; ++i)
            coins->OrderCoins.push_back(
                Engine::Templates().Build("TestKitchen/Coin", &coins->Owner())->GetComponent<FlyingReward>());
        coins->Init();
    }

    // Hands out the pools and the counter to whatever lies below this object. Parts that are built
    // later are not reached and need their references from elsewhere.
    void ConnectParts() const {
        const auto pools = Find<LevelPoolsHolder>();
        for (const auto& user : Owner().GetComponentsInChildren<FoodPoolGetterBase>())
            user->FoodPool = pools->FoodPoolsHolder;
        for (const auto& timer : Owner().GetComponentsInChildren<RerorodTimerHolder>())
            timer->TimersPools = pools->TimerPoolsHolder;
        for (const auto& place : Owner().GetComponentsInChildren<FoodPlace>()) {
            place->OrderController = Find<VisitorsHolder>();
            place->FlyingOrdersPool = pools->FlyingOrdersPool;
        }
    }

    // Turns the plan's limits and target into the handlers of the running session, then builds the
    // bar that shows them. A time or visitor count of 0 means that there is no such limit.
    void AddRules() const {
        std::vector<std::shared_ptr<BaseLevelTypeHandler>> limits;
        if (Plan.Time > 0)
            limits.push_back(std::make_shared<TimeLevelTypeHandler>(Plan.Time, KitchenSpawnBlockTime));
        if (Plan.Visitors > 0) limits.push_back(std::make_shared<VisitorsLevelTypeHandler>(Plan.Visitors));
        LevelProcessManager& session = TestKitchen::Session();
        session.CurLevelTypeHandler = std::make_shared<CombinedLevelTypeHandler>(limits);
        session.LevelTargetHandler = CreateLevelTargetHandler(Plan.Target);
        // The three handlers get the function itself, not its result, so they can ask at any later
        // moment whether the level is still being played.
        session.SoftCurrencyHandler = std::make_shared<SoftCurrencyHandler>(IsLevelBeingPlayed);
        session.ServedVisitorsHandler = std::make_shared<ServedVisitorsHandler>(IsLevelBeingPlayed);
        session.ComboScoreHandler = std::make_shared<ComboScoreHandler>(IsLevelBeingPlayed);

        const auto bar = Engine::Templates()
                             .Build("Widgets/Kitchen/TopUI", Owner().Find("Top"))
                             ->GetComponent<KitchenTopUI>();
        bar->Init();
        // With 60 seconds and 5 visitors the bar uses its long block and the visitors type. With
        // 60 seconds alone it uses the short block and the time type, which is also the choice
        // when neither limit is set.
        const bool hasBoth = limits.size() == 2;
        bar->CurrentTopUI = hasBoth ? bar->LongTopUIBlock : bar->ShortTopUIBlock;
        bar->CurrentTopUI->Init(Plan.Target, Plan.Visitors > 0 ? LevelType::Visitors : LevelType::Time, false,
                                hasBoth);
    }

    template <class T>
    Engine::Ref<T> Find() const {
        // Looks at inactive objects too, since a part may be switched off while the level is being
        // set up.
        return Owner().GetComponentInChildren<T>(Engine::Inactive::Include);
    }

    // Assigned right after the component is added, and read by Init and PostInit.
    KitchenPlan Plan;
};

}  // namespace

// The base is initialised before the member, so the launch gets its copy of the plan before the
// plan is moved away. When the body begins, the game is already running.
TestKitchen::TestKitchen(KitchenPlan plan, Launch launch, Progress progress)
    : QuietPlayer(WithKitchenContent(plan, std::move(launch)), std::move(progress)), Plan(std::move(plan)) {
    CacheVisitors();
    auto& build = Engine::Scenes::Get().Build;
    // Keeps the previous builder and passes it the other scenes. "Level" is built from the test's
    // template, with the plan copied in each time it is built.
    build = [this, shipped = build](const std::string& name, Engine::SceneObject& root) {
        if (name != "Level") return shipped(name, root);
        Engine::Templates().Build("TestKitchen/Scene", &root)->AddComponent<KitchenSetUp>()->Plan = Plan;
    };
    State().LevelController->StartLevel({State().ProgressController->CurrentLevelId()});
    WaitForScene("Level");
}

TestKitchen::~TestKitchen() {
    // The game state holds a plain pointer to the test's controller. It gets the former one back
    // here, before the members are destroyed and the pointer would dangle.
    State().VisitorsController = _shippedVisitors;
}

// The game ships no visitors, so theirs is a bundle that the test has packed.
void TestKitchen::CacheVisitors() {
    const std::string file = Folder / "visitor_anna";
    Engine::Files::Write(file,
                         MakeArchive({{"Visitor_Anna.xml", R"(<use template="TestKitchen/Visitor"/>)"}}));
    // Answers a request for any name with the packed file, in a promise that is resolved already,
    // so nothing is downloaded.
    const BundleDownloadManager bundles([file](const std::string& name) {
        return Engine::Promise<BundleDownloadManager::Bundle>::Resolved(Engine::Bundle::Open(name, file));
    });
    _visitors = std::make_shared<VisitorsController>(State(), bundles);
    // The former controller is kept for the destructor, while _visitors goes on owning the new
    // one.
    _shippedVisitors = std::exchange(State().VisitorsController, _visitors.get());
    const auto loading = _visitors->CacheVisitors("Rido", false);
    WaitUntil([&] { return loading.Result().IsResolved(); }, "the visitors");
}

// Finds an object by the end of its path, and takes the first that fits. It goes through
// components, so an object without any is not found, while inactive ones are.
Engine::SceneObject& TestKitchen::Object(const std::string& path) {
    const std::string name = path.substr(path.rfind('/') + 1);
    for (const auto& component :
         Engine::World::Get().FindComponents<Engine::Component>(Engine::Inactive::Include)) {
        Engine::SceneObject& object = component->Owner();
        // The slashes in front make whole names match: "Seat/Food" fits "Left/Seat/Food" but not
        // "BackSeat/Food". Comparing the plain name first avoids building a path for most objects.
        if (object.Name == name && ("/" + object.Path()).ends_with("/" + path)) return object;
    }
    throw Runtime::ArgumentException("The kitchen has no " + path);
}

FoodPlace& TestKitchen::Place(const std::string& path) {
    return At<FoodPlace>(path);
}

std::string TestKitchen::On(const std::string& place) {
    return std::string(Runtime::Trim(Place(place).Info().FoodsItem->ToString()));
}

// Dereferences the manager without a check, as Visitors does, so call it only while a level is up.
LevelProcessManager& TestKitchen::Session() {
    return *GameState::TryGetManager<LevelProcessManager>();
}

VisitorsManager& TestKitchen::Visitors() {
    return *GameState::TryGetManager<VisitorsManager>();
}

VisitorsHolder& TestKitchen::Counter() {
    return *Visitors().VisitorsHolder;
}

// Seats are counted from 1: Seat(1) is index 0. For 0 the index wraps round to a huge number, and
// at() throws as it does for a seat beyond the last.
VisitorOrderController& TestKitchen::Seat(int number) {
    return *Counter().VisitorOrderControllers.at(static_cast<size_t>(number - 1));
}

// Ends the test if the visitor cannot be spawned. Otherwise it lets frames pass until the seat is
// waiting, so the caller can serve the order at once.
VisitorOrderController& TestKitchen::SeatVisitor(int number, const KitchenPlan::Names& dishes,
                                                 bool isSpecial) {
    VisitorOrderController& seat = Seat(number);
    REQUIRE(Visitors().SpawnSpecialOrderVisitor(true, false, &seat, dishes, isSpecial));
    WaitUntil([&] { return seat.IsWaiting(); }, "the visitor's order");
    return seat;
}
