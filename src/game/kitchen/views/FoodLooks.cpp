/*
 * Picks and sizes the look of a food by what its dish holds. Looks are matched by the foods they
 * list, offsets by the number of foods, and order sprites are scaled to a given space.
 */
#include "game/kitchen/views/FoodLooks.h"

#include <algorithm>

#include "engine/graphics/Sprite.h"
#include "game/kitchen/model/FoodModelUtils.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FoodOffset, "Rerorod.Kitchen.Food.FoodOffset") {
    type.member("MinFoodCount", &FoodOffset::MinFoodCount);
    type.member("Offset", &FoodOffset::Offset);
}

DESCRIBE(FoodDependedSpriteView, "Rerorod.Kitchen.Food.FoodDependedSpriteView") {
    type.member("Foods", &FoodDependedSpriteView::Foods);
    type.member("LevelSprites", &FoodDependedSpriteView::LevelSprites);
}

DESCRIBE(FoodDependedAnimationView, "Rerorod.Kitchen.Food.FoodDependedAnimationView") {
    type.member("Foods", &FoodDependedAnimationView::Foods);
    type.member("Animations", &FoodDependedAnimationView::Animations);
    type.member("Skins", &FoodDependedAnimationView::Skins);
}

DESCRIBE(FoodDependedSceneObjectView, "Rerorod.Kitchen.Food.FoodDependedSceneObjectView") {
    type.member("Foods", &FoodDependedSceneObjectView::Foods);
    type.member("LevelSceneObjects", &FoodDependedSceneObjectView::LevelSceneObjects);
}

Engine::Vector3 FoodOffsetUtils::GetOffset(const std::vector<FoodOffset>& offsets, int32_t foodsCount) {
    Engine::Vector3 result;
    for (const FoodOffset& entry : offsets) {
        // A later match replaces an earlier one, so entries must stand in rising order of
        // MinFoodCount. With minimums 1 and 3, 2 foods give the first offset and 4 the second.
        if (entry.MinFoodCount <= foodsCount) result = entry.Offset;
    }
    return result;
}

bool FoodDependedView::Equals(const FoodControllers& foods) const {
    // Extra foods in the dish do not prevent a match, which is why FindLook depends on the order
    // of its list.
    return FoodModelUtils::ContainsAll(ModelsOf(foods), Foods);
}

Engine::Vector3 ScaleToFitOrder(const Engine::Sprite& sprite, float maxWidth, float maxHeight) {
    const Engine::Vector2 size = sprite.Size();
    // The smaller ratio fits both sides and keeps the proportions: 200 by 100 in a space of 100 by
    // 100 gives min(0.5, 1) = 0.5. Small sprites are enlarged, and a size of zero keeps scale 1
    // instead of dividing by it.
    const float scale = size.X > 0 && size.Y > 0 ? std::min(maxWidth / size.X, maxHeight / size.Y) : 1;
    return {scale, scale, 1};
}

}  // namespace Rerorod
