/*
 * Registers the sprite view and its fields, the inherited SortingOrder and Offset too, as only
 * Engine::Component is named as base.
 */
#include "game/kitchen/views/food/SpriteFoodView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteFoodView, "Rerorod.Kitchen.Food.FoodView.SpriteFoodView") {
    type.base<Engine::Component>();
    type.member("LevelSprites", &SpriteFoodView::LevelSprites);
    type.member("SortingOrder", &SpriteFoodView::SortingOrder);
    type.member("Offset", &SpriteFoodView::Offset);
}

}  // namespace Rerorod
