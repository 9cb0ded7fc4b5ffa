/*
 * Keeps the name check out of the template, so that its header does not need the logging include.
 */
#include "game/core/state/RestaurantDependentState.h"

#include "game/basics/RerorodLogTag.h"
#include "ql/log/Log.h"

namespace Rerorod {

bool CheckRestaurantName(const std::string& restaurantName, const char* error) {
    if (restaurantName.empty()) QL::Log::TraceError(RerorodLogTag::State, error);
    return !restaurantName.empty();
}

}  // namespace Rerorod
