/*
 * Shows a food within a dish without animation: by one sprite, by a sprite for each set of foods,
 * or by a scene object for each set. The order variants run the plain show first, and those with
 * sprites then fit the picture into the space given. The scene object view draws nothing itself
 * and only switches objects on and off.
 */
#include "game/kitchen/views/food/DishViews.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteDishView, "Rerorod.Kitchen.Food.DishView.SpriteDishView")
{
    type.base<Engine::Component>();
    type.member("LevelSprites", &SpriteDishView::LevelSprites);
    type.member("Offsets", &SpriteDishView::Offsets);
    type.member("SortingOrder", &SpriteDishView::SortingOrder);
}

DESCRIBE(SpriteDishDependView, "Rerorod.Kitchen.Food.DishView.SpriteDishDependView")
{
    type.base<Engine::Component>();
    type.member("DependedSpriteViews", &SpriteDishDependView::DependedSpriteViews);
    type.member("SortingOrder", &SpriteDishDependView::SortingOrder);
}

DESCRIBE(SceneObjectDishDependView, "Rerorod.Kitchen.Food.FoodView.SceneObjectDishDependView")
{
    type.base<Engine::Component>();
    type.member("DependedSceneObjectsViews", &SceneObjectDishDependView::DependedSceneObjectsViews);
}

void SpriteDishView::ShowDish(FoodController& food, const FoodControllers& foods) {
    Fc = &food;
    ShowSprite(LevelSprite(LevelSprites));
    // The count of foods picks the offset, so the dish has to be shown again whenever it grows.
    Picture().SetLocalPosition(FoodOffsetUtils::GetOffset(Offsets, static_cast<int32_t>(foods.size())));
}

void SpriteDishView::ShowDishOrder(FoodController& food, const FoodControllers& foods, float maxWidthOrder,
                                   float maxHeightOrder) {
    ShowDish(food, foods);
    FitIntoOrder(LevelSprite(LevelSprites), maxWidthOrder, maxHeightOrder);
}

void SpriteDishDependView::ShowDish(FoodController& food, const FoodControllers& foods) {
    Fc = &food;
    if (const SpriteAsset sprite = SpriteFor(DependedSpriteViews, foods)) ShowSprite(sprite);
}

void SpriteDishDependView::ShowDishOrder(FoodController& food, const FoodControllers& foods,
                                         float maxWidthOrder, float maxHeightOrder) {
    ShowDish(food, foods);
    // The check is needed because front() is undefined on an empty list.
    if (!DependedSpriteViews.empty())
        FitIntoOrder(LevelSprite(DependedSpriteViews.front().LevelSprites), maxWidthOrder, maxHeightOrder);
}

void SceneObjectDishDependView::ShowDish(FoodController& food, const FoodControllers& foods) {
    // Comes first, so that the object of the previous dish goes even when no look fits the new
    // one.
    Hide();
    const FoodDependedSceneObjectView* look = FindLook(DependedSceneObjectsViews, foods);
    if (!look) return;
    if (const auto object = AtLevel(look->LevelSceneObjects, food.CurUpgradeLevel())) object->SetActive(true);
    // Hide leaves the owner alone, so this matters only when something else has switched it off.
    Owner().SetActive(true);
}

void SceneObjectDishDependView::Hide() {
    // An object may stand in several looks: ShowDish switches its choice on only after this loop
    // has ended, so no later entry can turn it off again.
    for (const FoodDependedSceneObjectView& look : DependedSceneObjectsViews) {
        for (const auto& object : look.LevelSceneObjects) object->SetActive(false);
    }
}

}  // namespace Rerorod
