/*
 * Shows a food in a dish by switching on one ready object: the foods pick the look, and the food's
 * upgrade level picks the object in it.
 */
#include "game/kitchen/views/food/SceneObjectDishDependView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SceneObjectDishDependView, "Rerorod.Kitchen.Food.FoodView.SceneObjectDishDependView") {
    type.base<Engine::Component>();
    type.member("DependedSceneObjectsViews", &SceneObjectDishDependView::DependedSceneObjectsViews);
}

void SceneObjectDishDependView::ShowDish(FoodController& food, const FoodControllers& foods) {
    // Clears every look, since the object shown last may belong to another one. Without a look for
    // these foods, all stay off.
    Hide();
    const FoodDependedSceneObjectView* look = FindLook(DependedSceneObjectsViews, foods);
    if (!look) return;
    if (const auto object = AtLevel(look->LevelSceneObjects, food.CurUpgradeLevel())) object->SetActive(true);
    Owner().SetActive(true);
}

void SceneObjectDishDependView::Hide() {
    for (const FoodDependedSceneObjectView& look : DependedSceneObjectsViews) {
        for (const auto& object : look.LevelSceneObjects) object->SetActive(false);
    }
}

}  // namespace Rerorod
