#pragma once

#include <vector>

#include "engine/input/PointerHandlers.h"
#include "game/basics/ids/SoundId.h"
#include "game/kitchen/places/PlaceBase.h"
#include "game/kitchen/places/Serving.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

class FlyingOrdersPool;
class TapListener;

/// The place that the player touches. It reports taps, and its mechanic decides what they mean; when told to,
/// it adds to its dish or serves it.
class FoodPlace : public PlaceBase, public IOrderItemCompleter {
public:
    /// All of the scene that are running, of exactly this class.
    static std::vector<Engine::Ref<FoodPlace>> GetAllFoodPlaces();

    // May be missing
    Engine::Ref<Rerorod::TapListener> TapListener;
    Engine::Ref<Engine::SceneObject> KingsFeatVfx;
    SoundId CombineSound{"Rerorod_Ingredient", "Common"};

    // Whoever sets the level up gives these to places that serve.
    Engine::Ref<IOrderController> OrderController;
    Engine::Ref<Rerorod::FlyingOrdersPool> FlyingOrdersPool;

    QL::EventBus<FoodPlace*> OnTap;
    QL::EventBus<FoodPlace*> OnTryToThrowAway;
    QL::EventBus<FoodPlace*> OnPlaceFreed;
    QL::EventBus<FoodPlace*> OnFoodPlaced;

    bool TryCombine(const FoodModel& food);
    bool TryCombine(const FoodList& foods);
    bool TryServe();
    /// Only asks: the mechanic decides.
    void TryThrowAway();
    /// The dish flies to the order, and the place is free.
    void OnOrderComplete(Engine::SceneObject& completedOrder) override;

    void Init(LevelStarter& starter) override;

protected:
    void OnFoodAdd(const FoodList& foods) override;
    void OnFreePlace(const FoodList& foods) override;

private:
    void Combine(const FoodList& foods);
    void OnTapped(const Engine::PointerEvent&);
};

}  // namespace Rerorod
