/*
 * Spreads foods over a row of places and passes their events on to whoever listens to the group.
 * Setup decides how many places from the front of AllPlaces are in use, hides the rest, and
 * subscribes the group to those that remain. The fill, combine and serve methods then work through
 * AvailablePlaces alone, so until Setup has counted places they find none and return false. Clear,
 * by contrast, goes through the whole row.
 */
#include "game/kitchen/places/PlaceGroup.h"

#include <algorithm>

#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/places/TapListener.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PlaceGroup, "Rerorod.Kitchen.Place.PlaceGroup") {
    type.base<Engine::Component>();
    type.member("AllPlaces", &PlaceGroup::AllPlaces);
    type.member("UseAllPlaces", &PlaceGroup::UseAllPlaces);
    type.member("GroupTapListener", &PlaceGroup::GroupTapListener);
}

void PlaceGroup::Setup(const MachineModel& machine, const FoodModel& initialFood,
                       bool autoFillWithInitialFood, bool usePlateUpgrade) {
    if (!GameState::TryGetManager<UpgradeManager>()) return;
    // A closed machine has no places in use, even with UseAllPlaces set. When no upgrade step is
    // found, the count stays as it was, which is 0 on the first call.
    if (!IsMachineOpened(machine))
        _availablePlacesCount = 0;
    else if (UseAllPlaces)
        _availablePlacesCount = static_cast<int32_t>(AllPlaces.size());
    else if (const auto step = CurrentUpgradeStep(machine, usePlateUpgrade))
        _availablePlacesCount = step->Portions;
    if (autoFillWithInitialFood && !initialFood.IsEmpty()) _defaultFoods = {initialFood};

    for (int32_t i = 0; i < std::ssize(AllPlaces); ++i) {
        FoodPlace& place = *AllPlaces[static_cast<size_t>(i)];
        if (i >= _availablePlacesCount) {
            place.SetActive(false);
            continue;
        }
        // Subscribed before the initial food goes in, so that the group can also pass on what that
        // food sets off.
        place.OnTap.Subscribe(this, {this, &PlaceGroup::OnPlaceTapped});
        place.OnTryToThrowAway.Subscribe(this, {this, &PlaceGroup::OnPlaceTryToThrowAway});
        place.OnPlaceFreed.Subscribe(this, {this, &PlaceGroup::OnPlaceEmpty});
        place.OnFoodPlaced.Subscribe(this, {this, &PlaceGroup::OnFoodPlace});
        if (!initialFood.IsEmpty()) place.ReceiveFood(initialFood);
    }
    if (GroupTapListener) GroupTapListener->OnTap.Subscribe(this, {this, &PlaceGroup::OnGroupTapped});
}

std::vector<Engine::Ref<FoodPlace>> PlaceGroup::AvailablePlaces() const {
    // Portions may be larger than the row: 6 portions with 4 places give 4 here, while
    // AvailablePlacesCount still returns 6.
    return {AllPlaces.begin(),
            AllPlaces.begin() + std::clamp<std::ptrdiff_t>(_availablePlacesCount, 0, std::ssize(AllPlaces))};
}

bool PlaceGroup::HasEmptyPlaces() const {
    return std::ranges::any_of(AvailablePlaces(),
                               [](const Engine::Ref<FoodPlace>& place) { return place->IsEmpty(); });
}

bool PlaceGroup::TryFillEmpty(const FoodList& foods, int32_t fillCount) {
    if (foods.empty()) return false;
    int32_t filled = 0;
    for (const Engine::Ref<FoodPlace>& place : AvailablePlaces()) {
        if (!place->IsEmpty()) continue;
        place->ReceiveFoods(foods);
        if (++filled >= fillCount) break;
    }
    return filled > 0;
}

bool PlaceGroup::TryFillEmpty(const FoodModel& food, int32_t fillCount) {
    return !food.IsEmpty() && TryFillEmpty(FoodList{food}, fillCount);
}

bool PlaceGroup::TryCombine(const FoodList& foods, int32_t count) {
    auto places = AvailablePlaces();
    // Places holding 1, 3 and 2 foods are tried as 3, 2, 1; equally full ones keep their order in
    // the row.
    std::ranges::stable_sort(places, std::greater(),
                             [](const Engine::Ref<FoodPlace>& place) { return place->Foods().size(); });
    int32_t combined = 0;
    for (const Engine::Ref<FoodPlace>& place : places) {
        // A place that refuses the foods does not use up the count.
        if (place->TryCombine(foods) && ++combined >= count) break;
    }
    return combined > 0;
}

bool PlaceGroup::TryCombine(const FoodModel& food, int32_t count) {
    return !food.IsEmpty() && TryCombine(FoodList{food}, count);
}

bool PlaceGroup::TryServe() {
    for (const Engine::Ref<FoodPlace>& place : AvailablePlaces()) {
        if (place->TryServe()) return true;
    }
    return false;
}

void PlaceGroup::Clear() {
    for (const Engine::Ref<FoodPlace>& place : AllPlaces) place->FreePlace(true);
}

void PlaceGroup::OnPlaceEmpty(FoodPlace* place) {
    // The refill comes before the event, so listeners may find the place full again.
    if (!_defaultFoods.empty()) place->ReceiveFoods(_defaultFoods);
    OnPlaceEmptied.Fire(place);
}

}  // namespace Rerorod
