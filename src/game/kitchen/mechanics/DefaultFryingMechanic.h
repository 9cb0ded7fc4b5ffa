#pragma once

#include <vector>

#include "game/kitchen/mechanics/LevelMechanic.h"
#include "game/kitchen/places/RerorodPlaceGroup.h"

namespace Rerorod {

/// A stove. The player taps raw food onto its pans, what is done onto plates, addings on top of that, and the
/// dish to a visitor.
class DefaultFryingMechanic : public LevelMechanic {
public:
    FoodModel BaseRerorodFoodName;
    UpgradeModel BaseRerorodFoodUpgrade;
    FoodModel PlateFoodName;
    Engine::Ref<FoodProvider> RerorodFoodProvider;
    Engine::Ref<RerorodPlaceGroup> RerorodPlaces;
    Engine::Ref<PlaceGroup> ReadyPlaces;
    std::vector<FoodProviderDescription> Addings;
    /// One tap fills as many pans as the machine has.
    bool FillAllRerorodPlaces = false;
    /// A tap on an empty pan counts as one on the provider.
    bool FillSelfOnTap = false;

private:
    void Wire() override;
    void Refill(FoodProvider* provider);
    void OnRerorodPlaceTap(FoodPlace* place);
    void OnRerorodGroupTap();
};

}  // namespace Rerorod
