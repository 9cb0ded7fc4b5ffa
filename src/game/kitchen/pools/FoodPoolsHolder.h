#pragma once

#include <functional>
#include <string>

#include "game/common_ui/pool/PoolsHolderBase.h"
#include "game/kitchen/model/FoodController.h"

namespace Rerorod {

struct AliasInfo;

/// Where the objects of foods come from. Asking for a food that it does not know throws.
class IFoodPool {
public:
    virtual ~IFoodPool() = default;

    virtual Engine::Ref<FoodController> GetFood(const FoodModel& food,
                                                const Engine::Ref<Engine::SceneObject>& receiver) const = 0;
    Engine::Ref<FoodController> GetFood(const std::string& name,
                                        const Engine::Ref<Engine::SceneObject>& receiver) const {
        return GetFood(FoodModel(name), receiver);
    }
    /// Another one of the same food.
    Engine::Ref<FoodController> GetFood(const Engine::Ref<FoodController>& food,
                                        const Engine::Ref<Engine::SceneObject>& receiver) const {
        return GetFood(food->Food, receiver);
    }
    /// One for each, by whatever a single one can be had.
    template <class Food>
    FoodControllers GetFoods(const std::vector<Food>& foods,
                             const Engine::Ref<Engine::SceneObject>& receiver) const {
        FoodControllers controllers;
        for (const Food& food : foods) controllers.push_back(GetFood(food, receiver));
        return controllers;
    }

    /// What a dish consists of. A missing dish and an unknown food are logged; the latter is listed as
    /// "None".
    virtual FoodList FoodModels(const AliasInfo* alias) const = 0;
};

/// A pool for each food of the level.
class FoodPoolsHolder : public PoolsHolderBase<std::string, FoodController>, public IFoodPool {
public:
    Runtime::OrderedMap<std::string, FoodModel> NameToModel;

    /// Throws at the second template of one food.
    void InitByObjects(const FoodControllers& templates,
                       std::function<int32_t(const std::string& upgradeName)> getUpgradeLevel);

    using IFoodPool::GetFood;
    const FoodModel& GetFoodModel(const std::string& name) const { return NameToModel.At(name); }
    Engine::Ref<FoodController> GetFood(const FoodModel& food,
                                        const Engine::Ref<Engine::SceneObject>& receiver) const override;
    FoodList FoodModels(const AliasInfo* alias) const override;

private:
    std::function<int32_t(const std::string&)> _getUpgradeLevel;
};

}  // namespace Rerorod
