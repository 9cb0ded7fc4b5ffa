#include "game/kitchen/tutorials/AdditionTutorials.h"

#include "game/kitchen/mechanics/AutoRerorodMechanic.h"
#include "game/kitchen/mechanics/DefaultFryingMechanic.h"
#include "game/kitchen/mechanics/SeparatePlacesAutoCooker.h"
#include "game/kitchen/places/RerorodPlaceGroup.h"

namespace Rerorod {

void BaseAutoRerorodAdditionTutorialHandler::InitTutorial() {
    const Seat seat = LeftmostSeat();
    const auto machine = FindUnlockedMechanic<AutoRerorodMechanic>(_lesson.Machine);
    if (IsNullAnyComponent(seat, machine) || machine->ReadyPlaces->AllPlaces.empty()) return;
    _addonProviders.clear();
    for (const std::string& name : _lesson.AddonsFoodProviderNames) {
        if (const auto provider = FindUnlockedFoodProvider(machine->Addings, name))
            _addonProviders.push_back(provider);
    }
    WithVisitor(seat, _lesson.NeededDishOrderAlias,
                [this, machine] { StartTutorial(machine->RerorodPlace); });
}

void BaseAutoRerorodAdditionTutorialHandler::StartTutorial(const Engine::Ref<BaseRerorodPlace>& place) {
    PauseUpdateLevelHandler();
    if (!Step(0, place)) return;
    Cues.On(place->OnRerorodUpdate, [this, place] { SetPace({place}, Brisk); });
    Cues.On(place->OnStateChanged, [this, place](const FoodPlaceState& change) {
        if (CurrentStepIndex() != 0 || change.State != RerorodState::Ready) return;
        SetPace({place}, 1);
        ShowNextAddon();
    });
}

void BaseAutoRerorodAdditionTutorialHandler::ShowNextAddon() {
    const auto next = static_cast<size_t>(CurrentStepIndex());
    if (next >= _addonProviders.size())
        TryCompleteTutorial();
    else if (Step(CurrentStepIndex() + 1, _addonProviders[next]))
        Cues.Once(_addonProviders[next]->OnTap, [this] { ShowNextAddon(); });
}

void BaseDefaultFryingAdditionTutorialHandler::InitTutorial() {
    const Seat seat = LeftmostSeat();
    const auto stove = FindUnlockedMechanic<DefaultFryingMechanic>(_lesson.Machine);
    if (IsNullAnyComponent(seat, stove)) return;
    const auto addon = FindUnlockedFoodProvider(stove->Addings, _lesson.AddonFoodProviderName);
    const auto plate = First(stove->ReadyPlaces->AllPlaces);
    if (IsNullAnyComponent(addon, plate)) return;
    if (!TrySpawnFoods(
            {{.Foods = _lesson.ReadyFoodsOnPlace, .FoodPlace = plate, .FreeAfterTutorialCompleted = false}}))
        return;
    WithVisitor(seat, _lesson.NeededDishOrderAlias, [=, this] {
        PauseUpdateLevelHandler();
        if (_lesson.EnableGiveOrderStep ? Step(0, addon) : Step(0, seat, addon))
            Cues.On(addon->OnTap, [=, this] { OnTapOnAddonProvider(stove->ReadyPlaces, seat); });
    });
}

void BaseDefaultFryingAdditionTutorialHandler::OnTapOnAddonProvider(const Engine::Ref<PlaceGroup>& plates,
                                                                    const Seat& seat) {
    if (_lesson.EnableGiveOrderStep && Step(1, First(plates->AllPlaces), seat))
        CompleteOn(plates->OnPlaceTap);
    else
        TryCompleteTutorial();
}

void MatchaMilkAdditionTutorialHandler::InitTutorial() {
    const Seat seat = LeftmostSeat();
    const auto cups = FindUnlockedMechanic<SeparatePlacesAutoCooker>("MatchaTeacup");
    const auto milk = cups ? FindUnlockedFoodProvider(cups->Addings, "Milk") : nullptr;
    if (IsNullAnyComponent(seat, milk)) return;
    SetPace(cups->RerorodPlaces->FryPlaces(), AtOnce);
    SpawnVisitors({{seat, {"MatchaAlias01"}}});
    if (Step(0, seat, milk)) CompleteOn(milk->OnTap);
}

}  // namespace Rerorod
