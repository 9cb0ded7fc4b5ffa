/*
 * Answers what a place or an item of an order holds, by turning its controllers into models and
 * comparing their names. PlaceInfo reaches the foods through its shared FoodsItem, so each answer
 * is as of the moment of the call.
 */
#include "game/kitchen/model/FoodsItem.h"

#include <algorithm>

#include "game/config/kitchen/KitchenConfig.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/model/FoodModelUtils.h"

namespace Rerorod {

bool FoodsItem::IsValidDish() const {
    const auto aliases = GameState::Instance().KitchenController->GetAliasInfos(CurrentKitchenLevelId());
    return aliases && std::ranges::any_of(*aliases, [this](const AliasInfo& alias) {
               FoodList ingredients;
               for (const AliasFoodIngredient& ingredient : alias.Foods)
                   ingredients.emplace_back(ingredient.Name);
               // Equals ignores repetition, so the sizes must match too: without that, two foods
               // of one name would pass for a dish made of one.
               return ingredients.size() == Foods.size() && Equals(ingredients);
           });
}

bool FoodsItem::Equals(const FoodList& foods) const {
    return FoodModelUtils::Equals(foods, FoodModels());
}

std::string FoodsItem::ToString() const {
    std::string text;
    for (const FoodModel& food : FoodModels()) text += food.Name + " ";
    return text;
}

bool PlaceInfo::ContainsBurnt() const {
    return FoodModelUtils::FoodsRerorodState(FoodModels()) == RerorodState::Burnt;
}

// Asks each food instead of the common state, in which a burnt food hides a raw one. A place with
// both therefore contains burnt and raw.
bool PlaceInfo::ContainsRaw() const {
    return std::ranges::any_of(FoodModels(),
                               [](const FoodModel& food) { return food.State() == RerorodState::Raw; });
}

bool PlaceInfo::ContainsFood(const FoodModel& food) const {
    return FoodModelUtils::FoodsContains(FoodModels(), food);
}

bool PlaceInfo::AbleToCombine(const FoodList& foods) const {
    return std::ranges::none_of(foods, [this](const FoodModel& food) { return ContainsFood(food); });
}

}  // namespace Rerorod
