/*
 * Runs one oven whose finished food goes to a group of ready places, either by itself or on a tap.
 * Wire connects the oven, an optional provider of raw food, the ready places and their addings.
 * Food then passes from the provider or the oven's own tap into the oven, and CombineOnReadyPlaces
 * carries it on. The plate's food name decides there and in HasEmptyPlaces whether a ready place
 * starts out bare or with a plate on it.
 */
#include "game/kitchen/mechanics/AutoRerorodMechanic.h"

#include <algorithm>

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AutoRerorodMechanic, "Rerorod.Kitchen.Mechanics.AutoRerorodMechanic") {
    type.base<LevelMechanic>();
    type.member("RawFoodName", &AutoRerorodMechanic::RawFoodName);
    type.member("RerorodPlace", &AutoRerorodMechanic::RerorodPlace);
    type.member("ReadyPlaces", &AutoRerorodMechanic::ReadyPlaces);
    type.member("RerorodFoodProvider", &AutoRerorodMechanic::RerorodFoodProvider);
    type.member("BaseRerorodFoodUpgrade", &AutoRerorodMechanic::BaseRerorodFoodUpgrade);
    type.member("AutoPlace", &AutoRerorodMechanic::AutoPlace);
    type.member("StartRerorodIfFilled", &AutoRerorodMechanic::StartRerorodIfFilled);
    type.member("OnTapFreePlaceIfNoReadyPlaces", &AutoRerorodMechanic::OnTapFreePlaceIfNoReadyPlaces);
    type.member("Addings", &AutoRerorodMechanic::Addings);
    type.member("PlateFoodName", &AutoRerorodMechanic::PlateFoodName);
    type.member("OneTapAreaForPlacesWithAddings", &AutoRerorodMechanic::OneTapAreaForPlacesWithAddings);
}

void AutoRerorodMechanic::Init(LevelStarter& starter) {
    // Its addings may stand elsewhere in the kitchen, where the hiding of a locked machine does not reach.
    for (const FoodProviderDescription& adding : Addings) {
        // Done before the base class takes over, for each adding that has a provider.
        if (adding.Provider) adding.Provider->ToggleView(adding.Upgrade.Name);
    }
    LevelMechanic::Init(starter);
}

void AutoRerorodMechanic::Wire() {
    RerorodPlace->Setup(MachineName);
    RerorodPlace->OnStateChanged.Subscribe(this, {this, &AutoRerorodMechanic::OnStateChanged});
    FoodPlace& oven = *RerorodPlace->Place();
    oven.OnTap.Subscribe(this, {this, &AutoRerorodMechanic::OnRerorodPlaceTap});
    // With AutoPlace on, food leaves the oven when it is ready, and no throwing away is wired.
    if (!AutoPlace)
        oven.OnTryToThrowAway.Subscribe(this, {this, &AutoRerorodMechanic::DefaultFoodTrashHandler});
    // The provider is optional; without it the oven is filled with RawFoodName directly.
    if (RerorodFoodProvider) {
        RerorodFoodProvider->Setup(RawFoodName.Name, BaseRerorodFoodUpgrade.Name);
        RerorodFoodProvider->OnTap.Subscribe(this, {this, &AutoRerorodMechanic::OnRawFoodTap});
    }
    WireReadyPlaces();
    WireAddings(Addings, ReadyPlaces);
}

void AutoRerorodMechanic::WireReadyPlaces() {
    ReadyPlaces->Setup(MachineName, PlateFoodName, true);
    // Without addings a tap anywhere on the group counts. With them each place has its own serving
    // tap, and OneTapAreaForPlacesWithAddings adds the group's tap to it.
    if (Addings.empty() || OneTapAreaForPlacesWithAddings)
        ReadyPlaces->OnPlaceGroupTap.Subscribe(this, {this, &AutoRerorodMechanic::OnReadyGroupTap});
    if (Addings.empty()) return;
    ReadyPlaces->OnTryToThrowAway.Subscribe(this, {this, &AutoRerorodMechanic::DefaultFoodTrashHandler});
    ReadyPlaces->OnPlaceTap.Subscribe(this, {this, &AutoRerorodMechanic::DefaultFoodServeHandler});
}

bool AutoRerorodMechanic::HasEmptyPlaces() const {
    // Without a plate, a free place is simply an empty one.
    if (PlateFoodName.IsEmpty()) return ReadyPlaces->HasEmptyPlaces();
    return std::ranges::any_of(ReadyPlaces->AvailablePlaces(), [](const Engine::Ref<FoodPlace>& place) {
        // The plate itself counts as one food, so a place with 1 is still free, while one with 2
        // already holds a dish.
        return place->Foods().size() <= 1;
    });
}

void AutoRerorodMechanic::FillRerorodPlace() {
    FoodPlace& oven = *RerorodPlace->Place();
    if (!oven.IsEmpty()) return;
    const FoodModel food = RerorodFoodProvider ? RerorodFoodProvider->GetFood() : RawFoodName;
    // An empty model means there is nothing to cook, and the oven is left as it was.
    if (food.IsEmpty()) return;
    oven.ReceiveFood(food);
    // Taken from the provider last, after the oven has received the food, so an early return above
    // costs no stock.
    if (RerorodFoodProvider) RerorodFoodProvider->RemoveProvidedFood();
}

void AutoRerorodMechanic::OnRerorodPlaceTap(FoodPlace* place) {
    if (place->IsEmpty()) {
        // Unless StartRerorodIfFilled is set, cooking starts only if the result would have
        // somewhere to go.
        if (StartRerorodIfFilled || HasEmptyPlaces()) place->ReceiveFood(RawFoodName);
    } else if (OnTapFreePlaceIfNoReadyPlaces) {
        // This mode empties the oven even if no ready place takes the food. Burnt food and food
        // still cooking are left alone by the tap.
        if (!place->ContainsBurnt() && !RerorodPlace->IsRerorod()) CombineOnReadyPlaces(true);
    } else if (place->ContainsOnlyReady()) {
        // Here the food stays in the oven until a ready place can take it, so the player can tap
        // again.
        CombineOnReadyPlaces(false);
    }
}

void AutoRerorodMechanic::OnStateChanged(const FoodPlaceState& state) {
    // Other states are ignored, and without AutoPlace the food waits for a tap.
    if (state.State == RerorodState::Ready && AutoPlace) CombineOnReadyPlaces(true);
}

void AutoRerorodMechanic::CombineOnReadyPlaces(bool freeAnyways) {
    FoodPlace& oven = *RerorodPlace->Place();
    const int32_t count = ReadyPlaces->AvailablePlacesCount();
    // Offers the food to as many places as are available, so one oven load can serve several. Bare
    // places are filled, while places with a plate get the food added to what they hold.
    const bool hasMoved = PlateFoodName.IsEmpty() ? ReadyPlaces->TryFillEmpty(oven.FoodModels(), count)
                                                  : ReadyPlaces->TryCombine(oven.FoodModels(), count);
    // If nothing moved and freeAnyways is set, the oven's food is given up to make room for the
    // next load.
    if (hasMoved || freeAnyways) oven.FreePlace(true);
}

}  // namespace Rerorod
