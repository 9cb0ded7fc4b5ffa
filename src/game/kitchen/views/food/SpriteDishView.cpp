/*
 * Draws a food's part of a dish: the upgrade level picks the sprite, and the number of foods picks
 * the place.
 */
#include "game/kitchen/views/food/SpriteDishView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteDishView, "Rerorod.Kitchen.Food.DishView.SpriteDishView") {
    type.base<Engine::Component>();
    type.member("LevelSprites", &SpriteDishView::LevelSprites);
    type.member("Offsets", &SpriteDishView::Offsets);
    type.member("SortingOrder", &SpriteDishView::SortingOrder);
}

void SpriteDishView::ShowDish(FoodController& food, const FoodControllers& foods) {
    Fc = &food;
    ShowSprite(LevelSprite(LevelSprites));
    // With three entries in foods, GetOffset is asked for 3, so the picture moves only when
    // ShowDish is called again.
    Picture().SetLocalPosition(FoodOffsetUtils::GetOffset(Offsets, static_cast<int32_t>(foods.size())));
}

void SpriteDishView::ShowDishOrder(FoodController& food, const FoodControllers& foods, float maxWidthOrder,
                                   float maxHeightOrder) {
    ShowDish(food, foods);
    FitIntoOrder(LevelSprite(LevelSprites), maxWidthOrder, maxHeightOrder);
}

}  // namespace Rerorod
