#pragma once

#include <vector>

#include "game/kitchen/mechanics/LevelMechanic.h"
#include "game/kitchen/places/RerorodPlaceGroup.h"

namespace Rerorod {

/// An oven for what is put together first, like a pizza, and served straight from it. It takes no more of a
/// dish than the visitors have ordered.
class AddThenFryMechanic : public LevelMechanic {
public:
    Engine::Ref<PlaceGroup> RawPlaces;
    Engine::Ref<RerorodPlaceGroup> RerorodPlaces;
    /// The raw places get their base by themselves, and there is no provider.
    bool AutoFillRawPlaces = false;
    FoodModel BaseRawFoodName;
    Engine::Ref<FoodProvider> BaseRawFoodProvider;
    UpgradeModel BaseRawFoodUpgrade;
    /// One tap fills as many raw places as the upgrade of the plates gives.
    bool FillAllRawPlaces = false;
    UpgradeModel BaseRawFoodPlateUpgrade;
    /// Without all of these nothing goes into the oven.
    FoodList RequiredRawFoods;
    std::vector<FoodProviderDescription> Addings;

private:
    void Wire() override;
    void RefillRawPlaces(FoodProvider* provider);
    void OnRawPlaceTap(FoodPlace* place);
    void OnRerorodGroupTap() { RerorodPlaces->TryServe(); }
    bool IsInDemand(const FoodList& rawFoods) const;
};

}  // namespace Rerorod
