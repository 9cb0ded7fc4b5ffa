/*
 * Keeps a group of cooking places filled with raw food, starting in PostInit. Wire picks the taps
 * that count: one for the whole group without addings, or one for each place with them. A serve
 * that succeeds leads to Refill, and so does an emptied place when Wire has subscribed to that.
 */
#include "game/kitchen/mechanics/SeparatePlacesAutoCooker.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SeparatePlacesAutoCooker, "Rerorod.Kitchen.Mechanics.SeparatePlacesAutoCooker") {
    type.base<LevelMechanic>();
    type.member("RawFoodName", &SeparatePlacesAutoCooker::RawFoodName);
    type.member("RerorodPlaces", &SeparatePlacesAutoCooker::RerorodPlaces);
    type.member("ThrowFoodWithoutAddings", &SeparatePlacesAutoCooker::ThrowFoodWithoutAddings);
    type.member("IsFillAlways", &SeparatePlacesAutoCooker::IsFillAlways);
    type.member("Addings", &SeparatePlacesAutoCooker::Addings);
}

void SeparatePlacesAutoCooker::Wire() {
    RerorodPlaces->Setup(MachineName);
    if (Addings.empty()) {
        RerorodPlaces->OnPlaceGroupTap.Subscribe(this, {this, &SeparatePlacesAutoCooker::OnGroupTap});
    } else {
        RerorodPlaces->OnPlaceTap.Subscribe(this, {this, &SeparatePlacesAutoCooker::OnPlaceTap});
        RerorodPlaces->OnTryToThrowAway.Subscribe(this, {this, &SeparatePlacesAutoCooker::OnThrowAway});
    }
    // Food that is thrown away leaves without a serve, so with addings this event is what brings
    // the raw food back.
    if (IsFillAlways || !Addings.empty())
        RerorodPlaces->OnPlaceEmptied.Subscribe(this, {this, &SeparatePlacesAutoCooker::OnPlaceFreed});
    WireAddings(Addings, RerorodPlaces);
}

void SeparatePlacesAutoCooker::PostInit(LevelStarter&) {
    if (IsMachineUnlocked()) Refill();
}

void SeparatePlacesAutoCooker::Refill() {
    RerorodPlaces->TryFillEmpty(RawFoodName, RerorodCapacity());
}

void SeparatePlacesAutoCooker::OnGroupTap() {
    if (RerorodPlaces->TryServe()) Refill();
}

void SeparatePlacesAutoCooker::OnPlaceTap(FoodPlace* place) {
    if (place->TryServe()) Refill();
}

void SeparatePlacesAutoCooker::OnThrowAway(FoodPlace* place) {
    // A place with exactly one food is kept unless ThrowFoodWithoutAddings is set; with two foods
    // it goes on to the usual check for the trash.
    if (ThrowFoodWithoutAddings || place->Foods().size() != 1) DefaultFoodTrashHandler(place);
}

}  // namespace Rerorod
