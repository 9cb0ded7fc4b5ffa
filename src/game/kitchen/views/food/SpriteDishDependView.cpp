/*
 * Draws a food in a dish with the sprite of the first look that fits the dish's foods, and sizes
 * it for orders by one common measure.
 */
#include "game/kitchen/views/food/SpriteDishDependView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteDishDependView, "Rerorod.Kitchen.Food.DishView.SpriteDishDependView") {
    type.base<Engine::Component>();
    type.member("DependedSpriteViews", &SpriteDishDependView::DependedSpriteViews);
    type.member("SortingOrder", &SpriteDishDependView::SortingOrder);
}

void SpriteDishDependView::ShowDish(FoodController& food, const FoodControllers& foods) {
    Fc = &food;
    // ShowSprite would hide the picture when given no sprite, so the call is skipped then.
    if (const SpriteAsset sprite = SpriteFor(DependedSpriteViews, foods)) ShowSprite(sprite);
}

void SpriteDishDependView::ShowDishOrder(FoodController& food, const FoodControllers& foods,
                                         float maxWidthOrder, float maxHeightOrder) {
    ShowDish(food, foods);
    // front() needs a list that is not empty.
    if (!DependedSpriteViews.empty())
        FitIntoOrder(LevelSprite(DependedSpriteViews.front().LevelSprites), maxWidthOrder, maxHeightOrder);
}

}  // namespace Rerorod
