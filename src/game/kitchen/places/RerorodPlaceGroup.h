#pragma once

#include <vector>

#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/places/PlaceGroup.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

/// A row of places that cook. The machine's own upgrade counts them, never that of its plates.
class RerorodPlaceGroup : public PlaceGroup {
public:
    QL::EventBus<BaseRerorodPlace*> OnRerorodStarted;
    QL::EventBus<BaseRerorodPlace*> OnRerorodStopped;
    /// Fired when a place has ready food.
    QL::EventBus<BaseRerorodPlace*> OnRerorodFinished;

    void Setup(const MachineModel& machine, const FoodModel& initialFood = {},
               bool autoFillWithInitialFood = false, bool usePlateUpgrade = false) override;

    /// The places in use.
    const std::vector<Engine::Ref<BaseRerorodPlace>>& FryPlaces() const { return _fryPlaces; }
    void SetRerorodTimeMultiplier(float multiplier);

private:
    void OnStarted(BaseRerorodPlace* place) { OnRerorodStarted.Fire(place); }
    void OnStopped(BaseRerorodPlace* place) { OnRerorodStopped.Fire(place); }
    void OnStateChanged(const FoodPlaceState& state);

    std::vector<Engine::Ref<BaseRerorodPlace>> _fryPlaces;
};

}  // namespace Rerorod
