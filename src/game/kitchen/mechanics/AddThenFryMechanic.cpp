/*
 * Moves a dish from raw places, where it is put together, into the oven and from there to the
 * visitors. The base arrives by itself or by a tap on its provider, the addings join it on the raw
 * place, and a tap on that place sends it on if it is complete and still in demand. Wire sets up
 * the places and their taps, so it has to run before the others can do anything.
 */
#include "game/kitchen/mechanics/AddThenFryMechanic.h"

#include <algorithm>

#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/model/FoodModelUtils.h"
#include "game/kitchen/visitors/VisitorsHolder.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AddThenFryMechanic, "Rerorod.Kitchen.Mechanics.AddThenFryMechanic") {
    type.base<LevelMechanic>();
    type.member("RawPlaces", &AddThenFryMechanic::RawPlaces);
    type.member("RerorodPlaces", &AddThenFryMechanic::RerorodPlaces);
    type.member("AutoFillRawPlaces", &AddThenFryMechanic::AutoFillRawPlaces);
    type.member("BaseRawFoodName", &AddThenFryMechanic::BaseRawFoodName);
    type.member("BaseRawFoodProvider", &AddThenFryMechanic::BaseRawFoodProvider);
    type.member("BaseRawFoodUpgrade", &AddThenFryMechanic::BaseRawFoodUpgrade);
    type.member("FillAllRawPlaces", &AddThenFryMechanic::FillAllRawPlaces);
    type.member("BaseRawFoodPlateUpgrade", &AddThenFryMechanic::BaseRawFoodPlateUpgrade);
    type.member("RequiredRawFoods", &AddThenFryMechanic::RequiredRawFoods);
    type.member("Addings", &AddThenFryMechanic::Addings);
}

void AddThenFryMechanic::Wire() {
    RerorodPlaces->Setup(MachineName);
    // With automatic filling the provider is not touched and may be unset; in the other branch it
    // is required.
    if (AutoFillRawPlaces) {
        RawPlaces->Setup(MachineName, BaseRawFoodName, true);
    } else {
        RawPlaces->Setup(MachineName);
        BaseRawFoodProvider->Setup(BaseRawFoodName.Name, BaseRawFoodUpgrade.Name);
        BaseRawFoodProvider->OnTap.Subscribe(this, {this, &AddThenFryMechanic::RefillRawPlaces});
    }
    RawPlaces->OnPlaceTap.Subscribe(this, {this, &AddThenFryMechanic::OnRawPlaceTap});
    RawPlaces->OnTryToThrowAway.Subscribe(this, {this, &AddThenFryMechanic::DefaultFoodTrashHandler});
    RerorodPlaces->OnPlaceGroupTap.Subscribe(this, {this, &AddThenFryMechanic::OnRerorodGroupTap});
    RerorodPlaces->OnPlaceTap.Subscribe(this, {this, &AddThenFryMechanic::DefaultFoodServeHandler});
    RerorodPlaces->OnTryToThrowAway.Subscribe(this, {this, &AddThenFryMechanic::DefaultFoodTrashHandler});
    WireAddings(Addings, RawPlaces);
}

void AddThenFryMechanic::RefillRawPlaces(FoodProvider* provider) {
    // Without the option, or without a current upgrade step, plates is null and a tap fills one
    // place. A step with 3 portions asks for three.
    const auto plates = FillAllRawPlaces ? CurrentUpgradeStep(BaseRawFoodPlateUpgrade) : nullptr;
    FillFrom(*provider, *RawPlaces, plates ? plates->Portions : 1);
}

void AddThenFryMechanic::OnRawPlaceTap(FoodPlace* place) {
    const FoodList foods = place->FoodModels();
    if (foods.empty() || !FoodModelUtils::ContainsAll(foods, RequiredRawFoods)) return;
    // The order matters: filling changes the oven, so demand is checked first, and the raw place
    // is freed after the oven has taken the food. If either fails, the dish stays where it is.
    if (IsInDemand(foods) && RerorodPlaces->TryFillEmpty(foods, 1)) place->FreePlace(true);
}

bool AddThenFryMechanic::IsInDemand(const FoodList& rawFoods) const {
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    // Without visitors there is no demand, and the oven takes nothing.
    if (!visitors || !visitors->VisitorsHolder) return false;
    const FoodList readyFoods = FoodUtils::ConvertRawFoodToReady(rawFoods);
    const auto supply =
        std::ranges::count_if(RerorodPlaces->AllPlaces, [&](const Engine::Ref<FoodPlace>& place) {
            const FoodList held = place->FoodModels();
            // A place still holding the raw dish counts as supply too, since it will become the
            // same order's food. The order of ingredients does not matter.
            return FoodModelUtils::AreSequenceEqualNotOrderly(held, readyFoods) ||
                   FoodModelUtils::AreSequenceEqualNotOrderly(held, rawFoods);
        });
    // With two orders and one matching oven place, 1 < 2 lets another in; with two matching
    // places, 2 < 2 refuses it.
    return supply < visitors->VisitorsHolder->GetReadyFoodOrdersCount(readyFoods);
}

}  // namespace Rerorod
