#pragma once

#include <string>

#include "game/basics/ids/KitchenModels.h"

namespace Rerorod {

/// Questions about lists of foods.
struct FoodModelUtils {
    static bool FoodsContains(const FoodList& foods, const FoodModel& food);
    /// Each of `part` is among the foods.
    static bool ContainsAll(const FoodList& foods, const FoodList& part);
    /// As sets of names: neither order nor repetition counts.
    static bool Equals(const FoodList& left, const FoodList& right);
    /// As many, and each of the first is among the second.
    static bool AreSequenceEqualNotOrderly(const FoodList& first, const FoodList& second);
    /// Of a whole place: one burnt food spoils it, and it is ready only when all are.
    static RerorodState FoodsRerorodState(const FoodList& foods);
    /// A name on each line.
    static std::string ConvertToString(const FoodList& foods);
};

struct FoodUtils {
    /// Burnt ones stay burnt.
    static FoodList ConvertRawFoodToReady(FoodList foods);
};

}  // namespace Rerorod
