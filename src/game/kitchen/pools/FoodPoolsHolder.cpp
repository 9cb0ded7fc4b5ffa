/*
 * Creates a pool for each usable food template and hands out controllers by food name.
 * InitByObjects has to run first: it fills the pools that GetFood draws from and the NameToModel
 * map with which FoodModels turns the ingredients of an alias into models. It also keeps the
 * upgrade lookup that each controller receives on its way out.
 */
#include "game/kitchen/pools/FoodPoolsHolder.h"

#include "game/basics/RerorodLogTag.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FoodPoolsHolder, "Rerorod.Utils.Pool.PoolHolders.FoodPoolsHolder") {
    type.base<Engine::Component>();
}

void FoodPoolsHolder::InitByObjects(const FoodControllers& templates,
                                    std::function<int32_t(const std::string&)> getUpgradeLevel) {
    _getUpgradeLevel = std::move(getUpgradeLevel);
    for (const Engine::Ref<FoodController>& sample : templates) {
        const FoodModel& food = sample->Food;
        // A template without a food has no name to serve as a key, so it is skipped and the others
        // still get their pools.
        if (food.IsEmpty()) {
            QL::Log::TraceError(RerorodLogTag::Foods, &Owner(), sample->Owner().Name + " have no foodModel");
            continue;
        }
        CreatePool(food.Name, sample, "FoodPool_" + food.Name, food.PreheatPoolCount());
        NameToModel.Add(food.Name, food);
    }
}

Engine::Ref<FoodController> FoodPoolsHolder::GetFood(const FoodModel& food,
                                                     const Engine::Ref<Engine::SceneObject>& receiver) const {
    // Only the name selects the pool, which is why a model made from a bare name is enough to ask
    // for a food.
    const Engine::Ref<FoodController> controller = GetItem(food.Name, receiver);
    controller->GetUpgradeLevel = _getUpgradeLevel;
    return controller;
}

FoodList FoodPoolsHolder::FoodModels(const AliasInfo* alias) const {
    FoodList foods;
    // A null alias and one without foods both give an empty list; for null the logged name is
    // blank.
    if (!alias || alias->Foods.empty()) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Visitor, "Alias is: {0}", alias ? alias->Name : "");
        return foods;
    }
    for (const AliasFoodIngredient& ingredient : alias->Foods) {
        // An unknown ingredient still adds its empty model, so the list keeps the length and order
        // of the alias.
        foods.push_back(NameToModel.Get(ingredient.Name));
        if (foods.back().IsEmpty())
            QL::Log::TraceError(RerorodLogTag::Foods, ingredient.Name + " have no foodModel");
    }
    return foods;
}

}  // namespace Rerorod
