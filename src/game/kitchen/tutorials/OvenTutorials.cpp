/*
 * Runs one script for each self-working machine. A script finds its unlocked machine, or gives up
 * quietly, then brings a visitor, shows step 0 and pauses the level's updates. From there the
 * machine's own events, subscribed through Cues, show the later steps and complete the tutorial.
 * Only the kebab script also needs a tap on the screen to go on.
 */
#include "game/kitchen/tutorials/OvenTutorials.h"

#include "game/kitchen/mechanics/AutoCuttingMechanic.h"
#include "game/kitchen/mechanics/AutoRerorodMechanic.h"
#include "game/kitchen/places/PlaceGroup.h"

namespace Rerorod {

// The lambdas hold the target and not the oven, so the reference is needed only during this call.
// Both steps are asked for again with each further batch until the tutorial ends.
void BaseOvenTutorialHandler::FollowBatch(AutoRerorodMechanic& oven,
                                          const Engine::Ref<Engine::Component>& target) {
    Cues.On(oven.RerorodPlace->OnRerorodStarted, [this, target] { Step(1, target); });
    Cues.On(oven.RerorodPlace->OnRerorodStopped, [this, target] { Step(2, target); });
    CompleteOn(oven.ReadyPlaces->OnFoodPlaced);
}

void BaseOvenTutorialHandler::Hurry(const Engine::Ref<BaseRerorodPlace>& place) {
    // Set at every update and not just once, so it also takes hold of a batch that starts later.
    // The stop puts the pace back to 1.
    Cues.On(place->OnRerorodUpdate, [this, place] { SetPace({place}, Brisk); });
    Cues.On(place->OnRerorodStopped, [this, place] { SetPace({place}, 1); });
}

void BaseOvenTutorialHandler::FreeFirstReadyPlace(const AutoRerorodMechanic& oven, bool callEvent) {
    if (const auto place = First(oven.ReadyPlaces->AllPlaces)) place->FreePlace(callEvent);
}

void GyozaTutorialHandler::InitTutorial() {
    const Seat seat = LeftmostSeat(2);
    const auto oven = FindUnlockedMechanic<AutoRerorodMechanic>("GyozaMachine");
    if (IsNullAnyComponent(seat, oven)) return;
    const Engine::Ref<BaseRerorodPlace> place = oven->RerorodPlace;
    // Here the cooking place is emptied, where the ovens below free a ready place.
    place->Place()->FreePlace(true);
    WithVisitor(seat, "GyozaAlias", [=, this] {
        if (!Step(0, place)) return;
        PauseUpdateLevelHandler();
        Hurry(place);
        // Three listeners hang on this stop: Hurry restores the pace, this one pauses the timers,
        // and FollowBatch shows step 2.
        Cues.On(place->OnRerorodStopped, [=, this] { PauseRerorodTimers({place}); });
        FollowBatch(*oven, place);
    });
}

void PavlovaTutorialHandler::InitTutorial() {
    const Seat seat = LeftmostSeat(2);
    const auto oven = FindUnlockedMechanic<AutoRerorodMechanic>("PavlovaOven");
    if (IsNullAnyComponent(seat, oven)) return;
    FreeFirstReadyPlace(*oven, true);
    WithVisitor(seat, "PavlovaAlias00", [=, this] {
        if (!Step(0, seat)) return;
        PauseUpdateLevelHandler();
        FollowBatch(*oven, oven->RerorodPlace);
    });
}

void MuffinsTutorialHandler::InitTutorial() {
    const auto oven = FindUnlockedMechanic<AutoRerorodMechanic>("MuffinOven");
    if (!oven) return;
    FreeFirstReadyPlace(*oven, true);
    // Set up before the visitor is called, unlike in the scripts above, so a batch started early
    // is hurried too.
    Hurry(oven->RerorodPlace);
    FollowBatch(*oven, oven);
    WithVisitor(LeftmostSeat(), "MuffinAlias00", [this, oven] {
        if (Step(0, oven)) PauseUpdateLevelHandler();
    });
}

void FrenchFriesTutorialHandler::InitTutorial() {
    const auto fryer = FindUnlockedMechanic<AutoRerorodMechanic>("FryerMachine");
    if (!fryer) return;
    FreeFirstReadyPlace(*fryer, false);
    Cues.After(CreateCustomers(Names{"FriesAlias"}), [this, fryer] {
        if (!Step(0, fryer->RerorodPlace)) return;
        PauseUpdateLevelHandler();
        Cues.Once(fryer->RerorodPlace->OnRerorodStarted, [this, fryer] {
            SetPace({fryer->RerorodPlace}, AtOnce);
            // The end is awaited only once step 1 shows, so food placed earlier does not complete
            // the tutorial.
            if (Step(1, fryer->RerorodPlace)) CompleteOn(fryer->ReadyPlaces->OnFoodPlaced);
        });
    });
}

void KebabTutorialHandler::InitTutorial() {
    const Seat seat = LeftmostSeat(2);
    _kebabMechanic = FindUnlockedMechanic<AutoCuttingMechanic>("MeatMachine");
    if (IsNullAnyComponent(seat, _kebabMechanic)) return;
    WithVisitor(seat, "ShawarmaAlias00", [this] {
        if (!Step(0, _kebabMechanic)) return;
        PauseUpdateLevelHandler();
        Cues.Once(_kebabMechanic->OnCutFinished, [this] { Step(1, _kebabMechanic->FoodProvider); });
    });
}

void KebabTutorialHandler::OnTutorialScreenTap() {
    // Listening for the next cut begins here, after step 2 has started, so the first cut cannot
    // end the tutorial.
    if (Step(2, _kebabMechanic)) CompleteOn(_kebabMechanic->OnCutInitialized);
}

}  // namespace Rerorod
