#pragma once

#include <vector>

#include "game/basics/ids/KitchenModels.h"

namespace Rerorod {

/// A food in a recipe, and those that may follow it.
struct DishLayer {
    FoodModel Food;
    /// May not be added to a dish that has this layer.
    FoodList IgnoredFoods;
    std::vector<DishLayer> UpperLayers;

    /// False when it was not there.
    bool RemoveFoodInDish(FoodList& dish) const;
    bool IgnoredFoodsContainsFood(const FoodModel& food) const;
    /// Only those right above count.
    bool UpperLayersContainsFood(const FoodModel& food) const;
};

/// A recipe: a tree of layers, along which a dish grows.
struct DishBuildingModel {
    DishLayer FirstDishLayer;

    bool AbleToAdd(const FoodList& foodsInDish, const FoodModel& foodToAdd) const;
};

/// The level's recipes. They say what may be put on a dish; nothing goes on an empty one, and no food twice.
class DishBuildingInfo {
public:
    void InitByObjects(std::vector<DishBuildingModel> models) { _models = std::move(models); }

    bool IsAbleToAdd(const FoodList& dish, const FoodModel& foodToAdd) const;
    /// Each is judged against the dish as it is now.
    bool IsAbleToAdd(const FoodList& dish, const FoodList& foodsToAdd) const;

private:
    std::vector<DishBuildingModel> _models;
};

}  // namespace Rerorod
