#pragma once

#include <vector>

#include "game/kitchen/mechanics/LevelMechanic.h"
#include "game/kitchen/places/RerorodPlaceGroup.h"

namespace Rerorod {

/// Places that keep themselves filled, like the cups of a soda fountain. Each is served from where it stands.
class SeparatePlacesAutoCooker : public LevelMechanic {
public:
    FoodModel RawFoodName;
    Engine::Ref<RerorodPlaceGroup> RerorodPlaces;
    bool ThrowFoodWithoutAddings = false;
    /// Also refills what somebody else has emptied.
    bool IsFillAlways = false;
    std::vector<FoodProviderDescription> Addings;

    void PostInit(LevelStarter&) override;

private:
    void Wire() override;
    void Refill();
    void OnPlaceFreed(FoodPlace*) { Refill(); }
    void OnGroupTap();
    void OnPlaceTap(FoodPlace* place);
    void OnThrowAway(FoodPlace* place);
};

}  // namespace Rerorod
