#pragma once

#include <string>

#include "game/core/state/BaseState.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// False, with an error in the log, for an empty name.
bool CheckRestaurantName(const std::string& restaurantName, const char* error);

/// The base of records that keep one T for each restaurant, by the restaurant's name.
template <class T>
class RestaurantDependentState : public BaseState {
public:
    /// Null, with an error in the log, for an empty name.
    T* GetOrCreateState(const std::string& restaurantName) {
        return CheckRestaurantName(restaurantName, "Trying to add empty restaurant to State!")
                   ? &RestaurantStatesByName[restaurantName]
                   : nullptr;
    }
    bool HasState(const std::string& restaurantName) const {
        return RestaurantStatesByName.Contains(restaurantName);
    }
    void TryRemoveState(const std::string& restaurantName) {
        if (CheckRestaurantName(restaurantName, "Trying to remove empty restaurant from State!"))
            RestaurantStatesByName.Remove(restaurantName);
    }

    Runtime::OrderedMap<std::string, T> RestaurantStatesByName;
};

}  // namespace Rerorod
