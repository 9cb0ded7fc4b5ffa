/*
 * Decides whether a food may go on a dish by matching the dish against trees of layers. The walk
 * starts at a recipe's first layer and strikes each matched food off a list. The new food fits
 * when that list runs empty and a matched layer has it right above. One fitting recipe is enough.
 */
#include "game/kitchen/model/DishBuildingInfo.h"

#include <algorithm>

#include "game/kitchen/model/FoodModelUtils.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(DishLayer, "Rerorod.Kitchen.Models.DishLayer") {
    type.member("Food", &DishLayer::Food);
    type.member("IgnoredFoods", &DishLayer::IgnoredFoods);
    type.member("UpperLayers", &DishLayer::UpperLayers);
}

DESCRIBE(DishBuildingModel, "Rerorod.Kitchen.Models.DishBuildingModel") {
    type.member("FirstDishLayer", &DishBuildingModel::FirstDishLayer);
}

bool DishLayer::RemoveFoodInDish(FoodList& dish) const {
    // Erases all equal entries at once. A layer without a food never matches, which also stops the
    // walk there.
    return !Food.IsEmpty() && std::erase(dish, Food) > 0;
}

bool DishLayer::IgnoredFoodsContainsFood(const FoodModel& food) const {
    return FoodModelUtils::FoodsContains(IgnoredFoods, food);
}

bool DishLayer::UpperLayersContainsFood(const FoodModel& food) const {
    return std::ranges::any_of(UpperLayers, [&](const DishLayer& layer) { return layer.Food == food; });
}

// What a branch has matched or found counts for its siblings too, even when it fails: that is how a dish may
// hold the toppings of several branches.
static bool CheckLayerAndSubLayers(const FoodModel& foodToAdd, const DishLayer& layer, FoodList& unmatched,
                                   bool& foodToAddFound) {
    // The food is struck off before the ignored ones are checked, so it stays matched for the
    // sibling branches even when this one refuses.
    if (!layer.RemoveFoodInDish(unmatched) || layer.IgnoredFoodsContainsFood(foodToAdd)) return false;
    foodToAddFound = foodToAddFound || layer.UpperLayersContainsFood(foodToAdd);
    if (unmatched.empty()) return foodToAddFound;
    for (const DishLayer& upper : layer.UpperLayers) {
        // Take a bun with cutlet and salad above it, a dish of bun and cutlet, and salad to add.
        // The bun is struck off and salad is found above it; then the cutlet empties the list, and
        // the answer is true.
        if (CheckLayerAndSubLayers(foodToAdd, upper, unmatched, foodToAddFound)) return true;
    }
    return false;
}

bool DishBuildingModel::AbleToAdd(const FoodList& foodsInDish, const FoodModel& foodToAdd) const {
    if (FoodModelUtils::FoodsContains(foodsInDish, foodToAdd)) return false;
    FoodList unmatched = foodsInDish;
    bool foodToAddFound = false;
    return CheckLayerAndSubLayers(foodToAdd, FirstDishLayer, unmatched, foodToAddFound);
}

bool DishBuildingInfo::IsAbleToAdd(const FoodList& dish, const FoodModel& foodToAdd) const {
    return std::ranges::any_of(
        _models, [&](const DishBuildingModel& recipe) { return recipe.AbleToAdd(dish, foodToAdd); });
}

bool DishBuildingInfo::IsAbleToAdd(const FoodList& dish, const FoodList& foodsToAdd) const {
    // Without foods to add this is true, even for an empty dish. Different foods may pass by
    // different recipes.
    return std::ranges::all_of(foodsToAdd, [&](const FoodModel& food) { return IsAbleToAdd(dish, food); });
}

}  // namespace Rerorod
