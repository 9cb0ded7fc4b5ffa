/*
 * Plain data: the shown tutorials and a map of levels for one restaurant, and one switch, on by
 * default, above them.
 */
#pragma once

#include <string>
#include <vector>

#include "game/core/state/RestaurantDependentState.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

struct TutorialsRestaurantState {
    std::vector<std::string> ShownTutorials;
    Runtime::OrderedMap<std::string, int32_t> TutorialsShownLevel;
};

struct TutorialsControllerState : RestaurantDependentState<TutorialsRestaurantState> {
    bool Enabled = true;
};

}  // namespace Rerorod
