/*
 * Tests what a kitchen shows and plays around the cooking: upgrade looks, coins, event items,
 * swipes, booster effects and dishes in flight. WithObjects puts a piece of scene markup into the
 * plan, so that a test can place the components it needs in the kitchen and find them by name.
 * Many waits are set to end in the middle of an animation or just after it, so a changed duration
 * in a component can call for changed waits here.
 */
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/kitchen/Cooking.h"
#include "game/kitchen/orders/FloatingPictures.h"
#include "game/kitchen/orders/FlyingItemsManager.h"
#include "game/kitchen/orders/OrderSlider.h"
#include "game/kitchen/orders/OrderView.h"
#include "game/kitchen/places/FoodProvider.h"
#include "game/kitchen/places/SwipeListener.h"
#include "game/kitchen/places/effects/BoosterComplexIconView.h"
#include "game/kitchen/places/effects/FlyingToOrderPlace.h"
#include "game/kitchen/pools/FlyingOrdersPool.h"
#include "game/kitchen/views/ObjectScaleAnimation.h"
#include "game/screens/level/LevelStarter.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "support/SoundRecorder.h"

namespace {

KitchenPlan WithObjects(const std::string& objects) {
    KitchenPlan plan;
    plan.Objects = objects;
    return plan;
}

Engine::Skeleton& SkeletonAt(const std::string& path) {
    return TestKitchen::At<Engine::SkeletonGraphic>(path).Skeleton();
}

}  // namespace

TEST_CASE("A kitchen shows the upgrades that the player has") {
    KitchenPlan plan = WithObjects(R"(
        <object name="From0"><UpgradeRequirement Upgrade="Cheese"/></object>
        <object name="From2"><UpgradeRequirement Upgrade="Cheese" RequiredUpgradeLevel="2"/></object>
        <object name="Just0"><ConcreteUpgradeRequirement Upgrade="Cheese"/></object>
        <object name="Just1"><ConcreteUpgradeRequirement Upgrade="Cheese" RequiredUpgradeLevel="1"/></object>
        <object name="Third"><LevelPortionLockView Upgrade="SodaMachine" MinPortionsToUnlockAmount="3"/></object>
        <object name="Fourth"><LevelPortionLockView Upgrade="SodaMachine" MinPortionsToUnlockAmount="4"/></object>
        <object name="New"><UpgradeEffect Upgrade="Cheese" Levels="1"/></object>
        <object name="Old"><UpgradeEffect Upgrade="SodaMachine" Levels="1"/></object>
        <use template="TestKitchen/Sparkle" name="Grater"><SkeletonAnimationWrapper/>
            <UpgradeAnimationPresenter Upgrade="Cheese" LevelValues="work, rest"/>
            <UpgradeSkinPresenter Upgrade="Cheese" LevelValues="golden"/></use>)");
    // The purchase puts Cheese at level 1 before the kitchen is checked; SodaMachine gets none.
    plan.Prepare = [](LevelStarter&) {
        const auto upgrades = GameState::TryGetManager<UpgradeManager>();
        upgrades->PurchaseUpgrade(upgrades->GetUpgradeInfo("Cheese"));
    };
    Cook cook(plan, {.ExpectedErrors = {"There is no animation for level"}});
    cook.Wait(0.1);
    std::string shown;
    for (const char* name : {"From0", "From2", "Just0", "Just1", "Third", "Fourth"})
        shown += cook.Object(name).IsActive() ? name : "-";
    // From0 asks for at least level 0 and is shown, From2 asks for 2 and is not. Just0 wants
    // exactly 0 and gives way to Just1. The lock for 3 portions is gone while the one for 4 still
    // stands; a dash marks a hidden object.
    CHECK(shown == "From0--Just1-Fourth");
    // LevelValues are picked by level: level 1 takes rest, the second of work and rest. The skin
    // list has a single entry, golden, which serves level 1 as well.
    CHECK((SkeletonAt("Grater").Current()->Name() == "rest" && SkeletonAt("Grater").SkinName() == "golden"));
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    CHECK((upgrades->IsShownUpgradeInRestaurant("Cheese") &&
           !upgrades->IsShownUpgradeInRestaurant("SodaMachine")));
}

TEST_CASE("A provider's skin tells its portions") {
    Cook cook(WithObjects(
        R"(<use template="TestKitchen/Provider" name="Bowl"><FoodProvider AutoFill="false" ViewRoot="View"/>
        <use template="TestKitchen/Sparkle" name="View"><SkeletonAnimationWrapper/>
            <SkinFoodProviderPortionsView Upgrade="Cheese" AnimationWrapper="." EmptySkinName="plain" LevelSkins="golden" LevelAnimations="rest"/>
        </use></use>)"));
    FoodProvider& bowl = cook.At<FoodProvider>("Bowl");
    bowl.Setup("Cheese", "");
    bowl.ReceiveFood(Foods("Cheese Cheese"));
    cook.Tap("Bowl");
    CHECK((SkeletonAt("Bowl/View").SkinName() == "golden" &&
           SkeletonAt("Bowl/View").Current()->Name() == "rest"));
    // The bowl got two portions, so a third removal meets an empty one and must leave it empty,
    // with the EmptySkinName on.
    for (int i = 0; i < 3; ++i) bowl.RemoveProvidedFood();
    CHECK((SkeletonAt("Bowl/View").SkinName() == "plain" && bowl.GetFood().IsEmpty()));
}

TEST_CASE("Flights share ten coins, which come back also when there is no counter") {
    Cook cook;
    FlyingItemsManager& flights = *cook.Find<FlyingItemsManager>();
    const Heard<CoinDeliveryFinished> coins;
    const Heard<CoinsDeliveryFinished> deliveries;
    flights.FlyMoney({}, 25).Forget();
    flights.FlyMoney({}, 3).Forget();
    // The first flight takes all ten coins for its 25, so the second finds none and is finished at
    // once; the amounts shown are still +25 and +3.
    CHECK((deliveries.size() == 1 && cook.Sees("+25") && cook.Sees("+3")));
    cook.Wait(2);
    CHECK((coins.size() == 10 && deliveries.size() == 2));

    // An event without a target takes the counter away; the three coins must still finish, for 10
    // + 3 = 13, and vanish afterwards.
    EventManager::Fire(CoinsTargetSet{});
    flights.FlyTips(cook.Object("Seat1"), 3, true).Forget();
    cook.Wait(0.4);
    CHECK(!cook.Sees("Smiles"));
    cook.Wait(0.4);
    CHECK(cook.Sees("Smiles"));
    cook.Wait(1);
    CHECK((coins.size() == 13 && !cook.Sees("Coins")));
}

TEST_CASE("The items of an event or a tournament fly apart, and out of hearts, but only while it runs") {
    const KitchenPlan plan = WithObjects(R"(<object name="Items">
        <EventItemsAnimator EventItemTemplate="Item" ShowAmountText="true" EventItemMovingTime="0.2" EventItemDisappearanceTime="1" EventItemFinalPositionX="100"/>
        <object name="Item" size="90 90" active="false"><Image/><CanvasGroup/><EventItemText Text="Amount"/>
            <object name="Amount"><Text/><TextWrapper/></object></object></object>)");
    for (const bool isRunning : {false, true}) {
        Launch launch;
        // With this date the event and the tournament are running; otherwise the launch keeps its
        // default date.
        if (isRunning) launch.Date = {2026, 12, 26, 12, 0, 0, 0, Runtime::DateTimeKind::Utc};
        Cook cook(plan, launch, Progress::AfterWins(30));
        const auto items = cook.Find<EventItemsAnimator>();
        for (const bool ofTournament : {true, false}) {
            CAPTURE(ofTournament);
            items->IsTournamentItem = ofTournament;
            items->ShowEventItems({}, 5);
            cook.Wait(0.3);
            // An amount of 5 is split between two items, 2 and 3. In the round without an event
            // the pair must not appear.
            CHECK((cook.Sees("+2") && cook.Sees("+3")) == isRunning);
            cook.Wait(1);
            CHECK(!cook.Sees("More/Items"));
        }

        cook.SeatVisitor(1, {"Soda"}).View->OrderSlider->EventItemsAnimator = items;
        cook.Counter().Cheat_CompleteNextOrderItem();
        cook.Wait(0.8);
        // Three images, as many as a fresh order has hearts. The template Item has an Image too,
        // but it is inactive and not counted, hence the 0.
        CHECK(items->Owner().GetComponentsInChildren<Engine::Image>().size() == (isRunning ? 3 : 0));
    }
}

TEST_CASE("A swipe stays inside its area, and counts its way") {
    Cook cook(WithObjects(R"(<object name="Board"><BoxCollider Size="1000 300"/>
        <SwipeListener SwipeListenerCollider="." SwipeCompleteDistance="200" OffsetMin="100 0" OffsetMax="200 0"/></object>)"));
    SwipeListener& board = cook.At<SwipeListener>("Board");
    int strokes = 0;
    board.OnSwipeThresholdReached.Subscribe(&board, {&board, "count", [&] { ++strokes; }});
    // Takes x in the board's own units and turns it into a screen point, so the test does not
    // depend on where or how large the board is drawn.
    const auto at = [&](float x) {
        return Engine::WorldToScreen(board.Owner(), board.Owner().Transform.ToWorld({x, 0}));
    };
    // The collider spans -500 to 500, and the offsets of 100 and 200 narrow it to -400 to 300, so
    // the ends at -480 and 480 are clamped.
    cook.Drag({at(-480), at(100), at(480)});
    CHECK(board.StartSwipePosition.X == doctest::Approx(-400));
    CHECK(board.CurrentSwipePosition.X == doctest::Approx(300));
    // A single move counts once at most: from -400 to 100 are 500 units and one stroke, from 100
    // to 300 the 200 that just reach the threshold for the second.
    CHECK(strokes == 2);
}

TEST_CASE("Effects come and go with what is cooked") {
    Cook cook(WithObjects(R"(
        <use template="TestKitchen/Pan" name="Wok"><DefaultRerorodPlace RoyalKnightEffect="Knight" NonStickShieldEffect="Shield">
                <RerorodSounds><Sounds><item Type="Regular"><Sound Value="Sizzle" RestaurantName="Common"/></item></Sounds></RerorodSounds>
            </DefaultRerorodPlace>
            <object name="Knight"><KitchenKnightEffect Stars="Stars" Glow="Glow" Animation="rest"/>
                <use template="TestKitchen/Sparkle" name="Stars"><SkeletonAnimationWrapper/></use>
                <use template="TestKitchen/Sparkle" name="Glow"><SkeletonAnimationWrapper/></use></object>
            <object name="Shield"><NonStickShieldEffect Effect="Dome"/>
                <use template="TestKitchen/Sparkle" name="Dome"><SkeletonAnimationWrapper/>
                    <SkeletonAnimationInOutEffect Animation="." AnimationAppearName="work" AnimationIdleName="work" AnimationDisappearName="rest"/></use></object>
        </use>
        <object name="Crown"><Image/><KitchenKnightFoodPatch/></object><object name="Throne"><Image/><LevelKnightPatch/></object>
        <object name="Sounds"><KitchenSound><UpgradeSound Value="Clock" RestaurantName="Common"/><BurnSound Value="Bubble_Appear" RestaurantName="Common"/></KitchenSound></object>)"));
    cook.Wait(3);
    CHECK((!cook.Sees("More/Crown") && !cook.Sees("Throne")));
    ISoundManager::Instance()->Destroy();
    const auto sounds = Engine::SceneObject::Create("Ears")->AddComponent<SoundRecorder>();

    cook.At<BaseRerorodPlace>("Wok").Setup(MachineModel("SodaMachine"));
    cook.Place("Wok").ReceiveFood(FoodModel("SodaRaw"));
    CHECK((!cook.Sees("Knight") && !cook.Sees("Dome")));
    cook.WaitUntilOn("Wok", "SodaReady");
    CHECK((cook.Sees("Knight") && cook.Sees("Dome")));
    cook.Wait(1.2);
    cook.Place("Wok").FreePlace(true);
    // The two effects end differently: the knight is gone at once, while the dome plays its
    // disappearing animation, rest.
    CHECK((!cook.Sees("Knight") && SkeletonAt("Dome").Current()->Name() == "rest"));

    cook.Place("Wok").ReceiveFood(FoodModel("BurgerCutletsBurnt"));
    // Fired twice, yet the expected list holds Clock once. The other calls follow the food: Sizzle
    // as it starts, Bell when it is ready, Bubble_Appear for the burnt cutlet.
    for (int i = 0; i < 2; ++i) EventManager::Fire(KitchenUpgradeEffect{});
    std::erase_if(sounds->Calls, [](const std::string& call) { return call.starts_with("load"); });
    CHECK(Runtime::Join("; ", sounds->Calls) ==
          "pool (Common, Sizzle) False; play (Common, Bell); play (Common, Bubble_Appear); play (Common, "
          "Clock)");
}

TEST_CASE("A booster's icon goes back to its layer, and a bounce to its size") {
    Cook cook(WithObjects(R"(<object name="Icon" size="90 90" scale="2">
        <Canvas OverrideSorting="true" SortingLayer="UI" SortingOrder="4"/><Image/><ObjectScaleAnimation/>
        <BoosterAnimationView AssetsHolder="template:Widgets/Assets/Boosters" SkeletonGraphic="Skeleton"/>
        <BoosterComplexIconView OverrideOrderCanvas="." UIParticleWrapper="Sparks" AnimationView="."/>
        <object name="Sparks"/><object name="Skeleton"><SkeletonGraphic/><SkeletonGraphicsWrapper/></object></object>)"));
    auto& icon = cook.At<BoosterComplexIconView>("More/Icon");
    const Engine::Canvas& canvas = *icon.OverrideOrderCanvas;
    icon.Init(true, BoosterType::CandleLight, "");
    // The second activation comes while the icon is already raised; if it stored that layer as the
    // one to go back to, the icon would stay in UI/Front.
    for (int i = 0; i < 2; ++i) icon.ActivateEffect(1);
    CHECK(canvas.SortingLayer.Name() == "UI/Front");
    cook.Wait(2);
    CHECK((canvas.SortingLayer.Name() == "UI" && canvas.SortingOrder == 4));

    auto& bounce = cook.At<ObjectScaleAnimation>("More/Icon");
    // A reference, so it follows the running animation, while atRest is a copy of the size before
    // it.
    const float& scale = icon.Owner().Transform.LocalScale.X;
    const float atRest = scale;
    bounce.StartBounce();
    cook.Wait(0.12);
    CHECK(scale > 1.02f * atRest);
    // Started again in mid-bounce, at an enlarged scale, which must not become the new resting
    // size.
    bounce.StartBounce();
    cook.Wait(0.4);
    CHECK((scale == atRest && bounce.AnimationEnded));
}

TEST_CASE("A dish shrinks away on its flight, or grows by an ease of its own") {
    Cook cook;
    for (const auto& ease :
         {std::optional<Engine::Ease>(), std::optional<Engine::Ease>(Engine::Ease::Linear)}) {
        FlyingToOrderPlace& tray =
            *cook.Find<FlyingOrdersPool>()->GetItem(&cook.Object("Plate1"))->FlyingPlace;
        tray.FlyToOrderPlace(Foods("Cheese"), cook.Object("Seat4"), 2, ease);
        cook.Wait(0.26);
        // Without an ease the dish is still near 1.8 after 0.26 seconds; with a linear one it has
        // grown to 0.5. The tolerance is relative: 0.05 * (1 + 1.8) allows about 0.14.
        CHECK(tray.Owner().Transform.LocalScale.X == doctest::Approx(ease ? 0.5 : 1.8).epsilon(0.05));
        cook.Wait(0.3);
        // By 0.56 seconds the flight must be over in both cases, with nothing left on the tray.
        CHECK((tray.IsEmpty() && !cook.Sees("Tray")));
    }
}
