#pragma once

#include "game/kitchen/pools/FoodPoolsHolder.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

/// The base of all that shows foods from the level's pool.
class FoodPoolGetterBase : public BaseLevelComponent {
public:
    /// Whoever sets the level up gives it.
    Engine::Ref<IFoodPool> FoodPool;

    Engine::Ref<FoodController> GetFood(const FoodModel& food,
                                        const Engine::Ref<Engine::SceneObject>& parent) const {
        return FoodPool->GetFood(food, parent);
    }
    FoodControllers GetFoods(const FoodList& foods, const Engine::Ref<Engine::SceneObject>& parent) const {
        return FoodPool->GetFoods(foods, parent);
    }
    static void ReturnToPool(const FoodControllers& foods);
};

}  // namespace Rerorod
