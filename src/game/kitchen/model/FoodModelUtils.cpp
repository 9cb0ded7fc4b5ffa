/*
 * Compares lists of foods by name alone and sums up the state of a whole list. The comparisons all
 * build on FoodsContains, which decides what counts as the same food. Nothing is kept between
 * calls.
 */
#include "game/kitchen/model/FoodModelUtils.h"

#include <algorithm>

namespace Rerorod {

bool FoodModelUtils::FoodsContains(const FoodList& foods, const FoodModel& food) {
    return std::ranges::any_of(foods, [&](const FoodModel& other) { return other.Name == food.Name; });
}

bool FoodModelUtils::ContainsAll(const FoodList& foods, const FoodList& part) {
    return std::ranges::all_of(part, [&](const FoodModel& food) { return FoodsContains(foods, food); });
}

bool FoodModelUtils::Equals(const FoodList& left, const FoodList& right) {
    return ContainsAll(left, right) && ContainsAll(right, left);
}

bool FoodModelUtils::AreSequenceEqualNotOrderly(const FoodList& first, const FoodList& second) {
    return first.size() == second.size() && ContainsAll(second, first);
}

// A burnt food ends the search at once, but a raw one is only noted, since a burnt one may still
// follow: Ready, Raw, Ready gives Raw, and Ready, Raw, Burnt gives Burnt. No foods give Free.
RerorodState FoodModelUtils::FoodsRerorodState(const FoodList& foods) {
    RerorodState state = foods.empty() ? RerorodState::Free : RerorodState::Ready;
    for (const FoodModel& food : foods) {
        if (food.State() == RerorodState::Burnt) return RerorodState::Burnt;
        if (food.State() == RerorodState::Raw) state = RerorodState::Raw;
    }
    return state;
}

std::string FoodModelUtils::ConvertToString(const FoodList& foods) {
    std::string text;
    for (const FoodModel& food : foods) text += food.Name + "\n";
    return text;
}

// Works on its own copy of the list and hands that back.
FoodList FoodUtils::ConvertRawFoodToReady(FoodList foods) {
    for (FoodModel& food : foods) {
        if (food.State() == RerorodState::Raw) food.Name = food.GetReadyFoodName();
    }
    return foods;
}

}  // namespace Rerorod
