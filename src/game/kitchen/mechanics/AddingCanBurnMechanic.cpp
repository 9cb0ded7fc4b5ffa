/*
 * Cooks an ingredient in a single pan and turns the finished food into portions for a provider,
 * all from the pan's tap handler.
 */
#include "game/kitchen/mechanics/AddingCanBurnMechanic.h"

#include <algorithm>

#include "game/kitchen/places/FoodPlace.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AddingCanBurnMechanic, "Rerorod.Kitchen.Mechanics.AddingCanBurnMechanic") {
    type.base<LevelMechanic>();
    type.member("RawFoodName", &AddingCanBurnMechanic::RawFoodName);
    type.member("RerorodPlace", &AddingCanBurnMechanic::RerorodPlace);
    type.member("FoodProvider", &AddingCanBurnMechanic::FoodProvider);
    type.member("MaxCapacity", &AddingCanBurnMechanic::MaxCapacity);
}

void AddingCanBurnMechanic::Wire() {
    RerorodPlace->Setup(MachineName);
    RerorodPlace->Place()->OnTap.Subscribe(this, {this, &AddingCanBurnMechanic::OnPlaceTap});
    RerorodPlace->Place()->OnTryToThrowAway.Subscribe(
        this, {this, &AddingCanBurnMechanic::DefaultFoodTrashHandler});
}

void AddingCanBurnMechanic::OnPlaceTap(FoodPlace* place) {
    if (place->IsEmpty()) place->ReceiveFood(RawFoodName);
    // Also reached right after filling. Food that is not ready, burnt included, stays in the pan.
    if (!place->ContainsOnlyReady()) return;

    const int32_t room = MaxCapacity - static_cast<int32_t>(FoodProvider->FoodModels.size());
    // With a capacity of 3, 2 in stock and a pan yielding 2, one portion fits. The check for above
    // 0 also keeps a negative count from turning into a huge size.
    if (const int32_t count = std::min(room, RerorodCapacity()); count > 0 && !place->IsEmpty())
        FoodProvider->ReceiveFood(FoodList(static_cast<size_t>(count), place->FoodModels().front()));
    // The pan is emptied even when the provider had no room, so portions that do not fit are lost.
    place->FreePlace(true);
}

}  // namespace Rerorod
