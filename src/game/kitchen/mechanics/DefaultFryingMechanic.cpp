/*
 * Turns taps into moves of food along a line: from the provider to the cooking places, on to the
 * ready places, and from there out by a serve or into the trash. Wire sets up the groups and the
 * provider before it subscribes to their events. The handlers keep no state between taps and go by
 * what the places hold at that moment.
 */
#include "game/kitchen/mechanics/DefaultFryingMechanic.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(DefaultFryingMechanic, "Rerorod.Kitchen.Mechanics.DefaultFryingMechanic") {
    type.base<LevelMechanic>();
    type.member("BaseRerorodFoodName", &DefaultFryingMechanic::BaseRerorodFoodName);
    type.member("BaseRerorodFoodUpgrade", &DefaultFryingMechanic::BaseRerorodFoodUpgrade);
    type.member("PlateFoodName", &DefaultFryingMechanic::PlateFoodName);
    type.member("RerorodFoodProvider", &DefaultFryingMechanic::RerorodFoodProvider);
    type.member("RerorodPlaces", &DefaultFryingMechanic::RerorodPlaces);
    type.member("ReadyPlaces", &DefaultFryingMechanic::ReadyPlaces);
    type.member("Addings", &DefaultFryingMechanic::Addings);
    type.member("FillAllRerorodPlaces", &DefaultFryingMechanic::FillAllRerorodPlaces);
    type.member("FillSelfOnTap", &DefaultFryingMechanic::FillSelfOnTap);
}

void DefaultFryingMechanic::Wire() {
    RerorodPlaces->Setup(MachineName);
    ReadyPlaces->Setup(MachineName, PlateFoodName, true);
    RerorodFoodProvider->Setup(BaseRerorodFoodName.Name, BaseRerorodFoodUpgrade.Name);

    ReadyPlaces->OnPlaceTap.Subscribe(this, {this, &DefaultFryingMechanic::DefaultFoodServeHandler});
    ReadyPlaces->OnTryToThrowAway.Subscribe(this, {this, &DefaultFryingMechanic::DefaultFoodTrashHandler});
    RerorodPlaces->OnPlaceGroupTap.Subscribe(this, {this, &DefaultFryingMechanic::OnRerorodGroupTap});
    RerorodPlaces->OnPlaceTap.Subscribe(this, {this, &DefaultFryingMechanic::OnRerorodPlaceTap});
    RerorodPlaces->OnTryToThrowAway.Subscribe(this, {this, &DefaultFryingMechanic::DefaultFoodTrashHandler});
    RerorodFoodProvider->OnTap.Subscribe(this, {this, &DefaultFryingMechanic::Refill});
    WireAddings(Addings, ReadyPlaces);
}

void DefaultFryingMechanic::Refill(FoodProvider* provider) {
    // A capacity of 4 asks for four places in one tap. Without upgrade data the capacity is 0.
    FillFrom(*provider, *RerorodPlaces, FillAllRerorodPlaces ? RerorodCapacity() : 1);
}

void DefaultFryingMechanic::OnRerorodPlaceTap(FoodPlace* place) {
    if (place->IsEmpty()) {
        // The tapped place is not passed on; the group gets the request and picks what to fill.
        if (FillSelfOnTap) Refill(RerorodFoodProvider.Get());
    } else if (place->ContainsOnlyReady() && ReadyPlaces->TryCombine(place->FoodModels(), 1)) {
        // Emptied only after the ready group has taken the food, so a tap without room there loses
        // nothing.
        place->FreePlace(true);
    }
}

void DefaultFryingMechanic::OnRerorodGroupTap() {
    // Serving comes first. Then each available place is handled as if it had been tapped by
    // itself.
    RerorodPlaces->TryServe();
    for (const Engine::Ref<FoodPlace>& place : RerorodPlaces->AvailablePlaces())
        OnRerorodPlaceTap(place.Get());
}

}  // namespace Rerorod
