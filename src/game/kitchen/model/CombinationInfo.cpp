/*
 * Finds what cooking makes of foods by going through the level's rules in order. The lookups rest
 * on GetNextStateModel, which compares a whole list with each rule's Before. The methods that take
 * foods one by one ask it with lists of a single food, so a rule for two foods together does not
 * apply there.
 */
#include "game/kitchen/model/CombinationInfo.h"

#include "game/kitchen/model/FoodModelUtils.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(StateModel, "Rerorod.Kitchen.Models.StateModel") {
    type.member("Before", &StateModel::Before);
    type.member("After", &StateModel::After);
    type.member("TimerType", &StateModel::TimerType);
}

bool StateModel::Equals(const FoodList& foods) const {
    return FoodModelUtils::Equals(Before, foods);
}

std::string StateModel::ToString() const {
    const auto first = [](const FoodList& foods) { return foods.empty() ? FoodModel() : foods.front(); };
    return Runtime::Format("{0} => {1}", first(Before), first(After));
}

// The result points into the stored rules, so it is valid only until InitByObjects replaces them.
const StateModel* CombinationInfo::GetNextStateModel(const FoodList& foods) const {
    for (const StateModel& model : _models) {
        if (model.Equals(foods)) return &model;
    }
    return nullptr;
}

FoodList CombinationInfo::NextRerorodState(const FoodList& foods) const {
    const StateModel* model = GetNextStateModel(foods);
    return model ? model->After : FoodList();
}

FoodList CombinationInfo::GetNextRerorodStateForFood(const FoodModel& food) const {
    const FoodList next = NextRerorodState({food});
    // A rule with an empty After also leaves the food as it is.
    return next.empty() ? FoodList{food} : next;
}

FoodList CombinationInfo::TransitAllFoodsToNextState(const FoodList& foods) const {
    FoodList result;
    for (const FoodModel& food : foods) {
        // One food may become several: with a rule A => B, C and none for D, the list A, D turns
        // into B, C, D.
        for (const FoodModel& next : GetNextRerorodStateForFood(food)) result.push_back(next);
    }
    return result;
}

const StateModel* CombinationInfo::GetStateModelOfFirstSuitableFood(const FoodList& foods) const {
    for (const FoodModel& food : foods) {
        if (const StateModel* model = GetNextStateModel({food})) return model;
    }
    return nullptr;
}

Runtime::OrderedMap<TimerType, int32_t> CombinationInfo::TimersCount() const {
    Runtime::OrderedMap<TimerType, int32_t> counts;
    for (const StateModel& model : _models) ++counts[model.TimerType];
    return counts;
}

}  // namespace Rerorod
