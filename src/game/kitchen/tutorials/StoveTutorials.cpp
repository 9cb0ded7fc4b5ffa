/*
 * Scripts the lessons in which the player carries food to a pan and away again. FryAtOnce is the
 * common piece: it finishes the food at once and holds it, and TeachMainDish builds a whole
 * serving around it. The steps are chained by subscribing to the next event inside the callback of
 * the one before, so in those chains an event that comes too early finds no listener. The duck has
 * its own short roast instead, and the pizza script goes on to a second delivery after the level
 * has resumed.
 */
#include "game/kitchen/tutorials/StoveTutorials.h"

#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/kitchen/mechanics/AddThenFryMechanic.h"
#include "game/kitchen/mechanics/DefaultFryingMechanic.h"
#include "game/kitchen/mechanics/SeparatePlacesAutoCooker.h"
#include "game/kitchen/places/RerorodPlaceGroup.h"
#include "game/kitchen/visitors/VisitorsHolder.h"
#include "game/kitchen/visitors/VisitorsManager.h"

namespace Rerorod {

using Engine::Ref;

// Listens for the finish only after food was placed and the step has started. By the time whenDone
// is called, the pans are back at pace 1 and the finished one is paused, so whenDone may set
// another pace without its being overwritten here. It runs at most once for each call.
void BaseStoveTutorialHandler::FryAtOnce(int32_t step, const Ref<RerorodPlaceGroup>& pans,
                                         std::function<void(const Pan&)> whenDone) {
    Cues.Once(pans->OnFoodPlaced, [=, this] {
        SetPace(pans->FryPlaces(), AtOnce);
        if (!Step(step, First(pans->FryPlaces()))) return;
        Cues.Once(pans->OnRerorodFinished, [=, this](BaseRerorodPlace* pan) {
            SetPace(pans->FryPlaces(), 1);
            PauseRerorodTimers({pan});
            whenDone(pan);
        });
    });
}

void BaseStoveTutorialHandler::TeachMainDish(const Ref<DefaultFryingMechanic>& stove,
                                             const std::string& alias, Rerorod::Cues::Action whenServed) {
    if (!Step(0, stove->RerorodFoodProvider)) return;
    FryAtOnce(1, stove->RerorodPlaces, [=, this](const Pan&) {
        if (!Step(2, First(stove->RerorodPlaces->FryPlaces()))) return;
        Cues.Once(stove->ReadyPlaces->OnFoodPlaced, [=, this] {
            const Ref<FoodPlace> plate = First(stove->ReadyPlaces->AllPlaces);
            // The customer is looked up now and not at the start, so the visitors may be created
            // after TeachMainDish was called. whenServed hangs on the tap of the plate.
            if (Step(3, plate, GetCustomerWithOrder(alias))) Cues.Once(plate->OnTap, whenServed);
        });
    });
}

void BaseFirstPlayTutorialHandler::InitTutorial() {
    // No machine is named, so the script fits any restaurant that has one unlocked of both kinds.
    const auto drinks = FindUnlockedMechanic<SeparatePlacesAutoCooker>();
    const auto stove = FindUnlockedMechanic<DefaultFryingMechanic>();
    if (IsNullAnyComponent(drinks, stove)) return;
    TeachMainDish(stove, _lesson.MainDishAlias, [this, drinks] {
        // Goes on from TeachMainDish, which uses up steps 0 to 3.
        if (Step(4, drinks, GetCustomerWithOrder(_lesson.DrinkAlias)))
            CompleteOn(drinks->RerorodPlaces->OnPlaceGroupTap);
    });
    // Step 0 points only at the food, so it need not wait for these two. They are looked up at
    // steps 3 and 4.
    CreateCustomers(Names{_lesson.MainDishAlias, _lesson.DrinkAlias});
    SetPace(drinks->RerorodPlaces->FryPlaces(), AtOnce);
}

void BurgerOnlyTutorialHandler::InitTutorial() {
    const auto stove = FindUnlockedMechanic<DefaultFryingMechanic>("BurgerCutletsMachine");
    if (!stove) return;
    Cues.After(CreateCustomers(Names{"BurgerAlias00", "SodaAlias"}),
               [this, stove] { TeachMainDish(stove, "BurgerAlias00", [this] { TryCompleteTutorial(); }); });
}

void EggsTutorialHandler::InitTutorial() {
    const Seat seat = LeftmostSeat(2);
    const auto stove = FindUnlockedMechanic<DefaultFryingMechanic>("FriedEggsMachine");
    // The check for an empty list protects the next line, which dereferences the first pan.
    if (IsNullAnyComponent(seat, stove) || stove->RerorodPlaces->FryPlaces().empty()) return;
    First(stove->RerorodPlaces->FryPlaces())->Place()->FreePlace(true);
    WithVisitor(seat, "FriedEggsAlias00", [this, stove] {
        if (!Step(0, stove)) return;
        FryAtOnce(1, stove->RerorodPlaces, [this, stove](const Pan& pan) {
            // Awaited before step 2 is tried and whatever its result, so a refused step cannot
            // leave the tutorial without an end.
            CompleteOn(stove->RerorodPlaces->OnPlaceTap);
            Step(2, pan);
        });
    });
}

void PekingDuckTutorialHandler::InitTutorial() {
    const Seat seat = LeftmostSeat(2);
    const auto stove = FindUnlockedMechanic<DefaultFryingMechanic>("PekingDuckOven");
    if (IsNullAnyComponent(seat, stove) || stove->RerorodPlaces->FryPlaces().empty()) return;
    First(stove->RerorodPlaces->FryPlaces())->Place()->FreePlace(false);
    WithVisitor(seat, "PekingDuckAlias00", [=, this] {
        if (!Step(0, seat)) return;
        PauseUpdateLevelHandler();
        FollowRoast(*stove->RerorodPlaces);
    });
}

// Shortens the roast instead of skipping it, so that step 1 has time to be seen. The lambdas do
// not hold the group, only its first oven, and only that oven's timer is reset, to run from 0 to
// 2.
void PekingDuckTutorialHandler::FollowRoast(RerorodPlaceGroup& ovens) {
    static constexpr float roastingTime = 2;
    Cues.On(ovens.OnFoodPlaced, [first = First(ovens.FryPlaces())] {
        if (first->Timer) first->Timer->Reset(0, roastingTime);
    });
    Cues.On(ovens.OnRerorodStarted, [this](BaseRerorodPlace* oven) { Step(1, oven); });
    Cues.Once(ovens.OnRerorodFinished, [this](BaseRerorodPlace* oven) {
        Step(2, oven);
        PauseRerorodTimers({oven});
    });
    CompleteOn(ovens.OnPlaceTap);
}

void PizzaTutorialHandler::InitTutorial() {
    const auto machine = FindUnlockedMechanic<AddThenFryMechanic>("PizzaOven");
    // A missing machine also gives a null provider, so the single test below covers both.
    const auto cheese = machine ? FindUnlockedFoodProvider(machine->Addings, "CheeseRaw") : nullptr;
    if (!cheese) return;
    Cues.After(CreateCustomers(Names{"PizzaAlias00"}), [=, this] {
        if (!Step(0, cheese)) return;
        Cues.Once(cheese->OnTap, [=, this] {
            if (Step(1, First(machine->RawPlaces->AllPlaces)))
                FryAtOnce(2, machine->RerorodPlaces,
                          [=, this](const Pan&) { WaitForFirstDelivery(machine->RerorodPlaces); });
        });
    });
}

// Holds the first pizza until it is taken away. That emptying hides the view, lets the level go on
// and starts the watch for a later pizza. Called from whenDone, it freezes the oven after
// FryAtOnce has put the pace back to 1.
void PizzaTutorialHandler::WaitForFirstDelivery(const Ref<RerorodPlaceGroup>& ovens) {
    SetPace({First(ovens->FryPlaces())}, Frozen);
    Cues.Once(ovens->OnPlaceEmptied, [=, this] {
        Cues.On(ovens->OnRerorodFinished, [=, this](BaseRerorodPlace* oven) {
            SetPace({oven}, Frozen);
            PauseRerorodTimers({oven});
            TryStartDeliveryStep(*ovens);
        });
        // Either side can come first. A pizza may be ready before anybody orders it, so a change
        // in the orders tries the step again, just as a finished pizza does.
        Cues.On<LevelOrdersAmountChanged>([=, this] { TryStartDeliveryStep(*ovens); });
    });
    // Unlike the watch above, this one repeats: each later emptying hides the view and continues
    // the level too.
    Cues.On(ovens->OnPlaceEmptied, [this] {
        HideTutorialView();
        ContinueLevel();
    });
}

// Looks at the first oven only, and needs both a ready order for its food and the IsOverrerorod
// flag. Without a visitors manager nothing counts as wanted. The end is awaited only after step 3
// has started, so pizzas taken before that do not complete the tutorial.
void PizzaTutorialHandler::TryStartDeliveryStep(RerorodPlaceGroup& ovens) {
    const Pan oven = First(ovens.FryPlaces());
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    const bool isWanted =
        visitors && visitors->VisitorsHolder->GetReadyFoodOrdersCount(oven->Place()->FoodModels()) > 0;
    if (isWanted && oven->IsOverrerorod && Step(3, oven)) CompleteOn(ovens.OnPlaceEmptied);
}

}  // namespace Rerorod
