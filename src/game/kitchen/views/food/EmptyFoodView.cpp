/*
 * Registers a food view whose show calls do nothing, as an engine component.
 */
#include "game/kitchen/views/food/EmptyFoodView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EmptyFoodView, "Rerorod.Kitchen.Food.FoodView.EmptyFoodView") {
    type.base<Engine::Component>();
}

}  // namespace Rerorod
