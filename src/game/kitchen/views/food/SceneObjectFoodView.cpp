/*
 * Shows a food by switching on the object for its upgrade level and switching off the others.
 */
#include "game/kitchen/views/food/SceneObjectFoodView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SceneObjectFoodView, "Rerorod.Kitchen.Food.FoodView.SceneObjectFoodView") {
    type.base<Engine::Component>();
    type.member("LevelSceneObjects", &SceneObjectFoodView::LevelSceneObjects);
}

void SceneObjectFoodView::ShowFood(FoodController& food) {
    // Without this, a food shown at level 0 and then at level 1 would leave both objects on.
    Hide();
    if (const auto object = AtLevel(LevelSceneObjects, food.CurUpgradeLevel())) object->SetActive(true);
    Owner().SetActive(true);
}

void SceneObjectFoodView::Hide() {
    for (const auto& object : LevelSceneObjects) object->SetActive(false);
}

}  // namespace Rerorod
