/*
 * Shows a food's sprite at scale 1, or fitted into an order; the derived class picks the sprite.
 */
#include "game/kitchen/views/food/SpriteFoodViewBase.h"

namespace Rerorod {

void SpriteFoodViewBase::ShowFood(FoodController& food) {
    Fc = &food;
    ShowSprite(CurrentSprite());
    Picture().SetLocalPosition(Offset);
    // A scale of, say, 0.5 from an earlier ShowFoodInOrder would otherwise remain.
    Picture().LocalScale = {1, 1, 1};
}

void SpriteFoodViewBase::ShowFoodInOrder(FoodController& food, float maxWidthOrder, float maxHeightOrder) {
    ShowFood(food);
    FitIntoOrder(CurrentSprite(), maxWidthOrder, maxHeightOrder);
}

}  // namespace Rerorod
