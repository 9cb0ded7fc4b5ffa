#pragma once

#include <string>
#include <vector>

#include "game/basics/ids/KitchenModels.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// A rule of the kitchen: foods that lie together, and what cooking makes of them.
struct StateModel {
    FoodList Before;
    FoodList After;
    Rerorod::TimerType TimerType = Rerorod::TimerType::Regular;

    bool Equals(const FoodList& foods) const;
    /// "CutletRaw => CutletReady"
    std::string ToString() const;
};

/// The level's rules of cooking. Of two rules for the same foods, the first counts.
class CombinationInfo {
public:
    void InitByObjects(std::vector<StateModel> models) { _models = std::move(models); }

    /// Null when there is none.
    const StateModel* GetNextStateModel(const FoodList& foods) const;
    /// Empty without a rule.
    FoodList NextRerorodState(const FoodList& foods) const;
    bool NextStateExists(const FoodList& foods) const { return !NextRerorodState(foods).empty(); }

    // Each food by itself; one without a rule stays what it is.
    FoodList GetNextRerorodStateForFood(const FoodModel& food) const;
    FoodList TransitAllFoodsToNextState(const FoodList& foods) const;
    const StateModel* GetStateModelOfFirstSuitableFood(const FoodList& foods) const;

    /// How many rules show each kind of timer.
    Runtime::OrderedMap<TimerType, int32_t> TimersCount() const;

private:
    std::vector<StateModel> _models;
};

}  // namespace Rerorod
