#pragma once

#include <vector>

#include "game/kitchen/places/FoodPlace.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

/// A row of like places: the plates of a counter, the pans of a stove. The machine's upgrade decides how many
/// are in use; the others are hidden. A mechanic listens to the group instead of each place, and lets it
/// choose the place for a food.
class PlaceGroup : public Engine::Component {
public:
    std::vector<Engine::Ref<FoodPlace>> AllPlaces;
    /// Whatever the upgrade gives.
    bool UseAllPlaces = false;
    /// Covers the whole group. May be missing.
    Engine::Ref<TapListener> GroupTapListener;

    QL::EventBus<> OnPlaceGroupTap;
    QL::EventBus<FoodPlace*> OnPlaceTap;
    QL::EventBus<FoodPlace*> OnTryToThrowAway;
    QL::EventBus<FoodPlace*> OnPlaceEmptied;
    QL::EventBus<FoodPlace*> OnFoodPlaced;

    /// Each place in use begins with the initial food, if there is one, and may get it again whenever it is
    /// freed.
    virtual void Setup(const MachineModel& machine, const FoodModel& initialFood = {},
                       bool autoFillWithInitialFood = false, bool usePlateUpgrade = true);

    int32_t AvailablePlacesCount() const { return _availablePlacesCount; }
    std::vector<Engine::Ref<FoodPlace>> AvailablePlaces() const;
    bool HasEmptyPlaces() const;

    // Up to so many places, but at least one, get all the foods. True when any did.
    bool TryFillEmpty(const FoodList& foods, int32_t fillCount);
    bool TryFillEmpty(const FoodModel& food, int32_t fillCount);
    /// The fullest places come first.
    bool TryCombine(const FoodList& foods, int32_t count);
    bool TryCombine(const FoodModel& food, int32_t count);
    /// From the first place whose dish somebody waits for.
    bool TryServe();
    void Clear();

private:
    void OnGroupTapped(const Engine::PointerEvent&) { OnPlaceGroupTap.Fire(); }
    void OnPlaceTapped(FoodPlace* place) { OnPlaceTap.Fire(place); }
    void OnPlaceTryToThrowAway(FoodPlace* place) { OnTryToThrowAway.Fire(place); }
    void OnFoodPlace(FoodPlace* place) { OnFoodPlaced.Fire(place); }
    void OnPlaceEmpty(FoodPlace* place);

    int32_t _availablePlacesCount = 0;
    FoodList _defaultFoods;  // for places that are freed
};

}  // namespace Rerorod
