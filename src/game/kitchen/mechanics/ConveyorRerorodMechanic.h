#pragma once

#include "game/kitchen/mechanics/LevelMechanic.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/places/PlaceGroup.h"

namespace Rerorod {

/// Cooks one serving after the other by itself, with a break in between. It stops when all places are taken,
/// and goes on when one is served.
class ConveyorRerorodMechanic : public LevelMechanic {
public:
    FoodModel RawFoodName;
    Engine::Ref<BaseRerorodPlace> RerorodPlace;
    Engine::Ref<PlaceGroup> ReadyPlaces;
    /// The break, as a share of the time of cooking.
    float RerorodDelayMultiplier = 0;

    /// Seconds
    float RerorodDelay() const { return RerorodDelayMultiplier * RerorodPlace->RerorodTime().Sec(); }

    void PostInit(LevelStarter&) override;
    void OnFrame() override;

private:
    void Wire() override;
    void Load();
    void OnStateChanged(const FoodPlaceState& state);
    void OnServeTap();

    float _startRerorodTimer = 0;
    bool _isRerorodDelayed = false;
};

}  // namespace Rerorod
