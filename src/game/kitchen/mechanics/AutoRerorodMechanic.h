#pragma once

#include <vector>

#include "game/kitchen/mechanics/LevelMechanic.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/places/PlaceGroup.h"

namespace Rerorod {

/// An oven or a fryer that is loaded by a tap. One batch gives a serving to each place that has room for it.
class AutoRerorodMechanic : public LevelMechanic {
public:
    FoodModel RawFoodName;
    Engine::Ref<BaseRerorodPlace> RerorodPlace;
    Engine::Ref<PlaceGroup> ReadyPlaces;
    /// May be missing.
    Engine::Ref<FoodProvider> RerorodFoodProvider;
    UpgradeModel BaseRerorodFoodUpgrade;
    /// A batch that is done moves on without a tap, and is lost when there is no room.
    bool AutoPlace = true;
    /// It can be loaded although there is no room.
    bool StartRerorodIfFilled = true;
    /// A tap empties it although there is no room.
    bool OnTapFreePlaceIfNoReadyPlaces = false;
    std::vector<FoodProviderDescription> Addings;
    /// When there is one, servings go on such plates.
    FoodModel PlateFoodName;
    /// With addings each place is tapped by itself; this lets the whole group be tapped as well.
    bool OneTapAreaForPlacesWithAddings = false;

    /// A bare plate counts as empty.
    bool HasEmptyPlaces() const;
    void FillRerorodPlace();

    void Init(LevelStarter& starter) override;

private:
    void Wire() override;
    void WireReadyPlaces();
    void OnRawFoodTap(FoodProvider*) { FillRerorodPlace(); }
    void OnRerorodPlaceTap(FoodPlace* place);
    void OnStateChanged(const FoodPlaceState& state);
    void OnReadyGroupTap() { ReadyPlaces->TryServe(); }
    void CombineOnReadyPlaces(bool freeAnyways);
};

}  // namespace Rerorod
