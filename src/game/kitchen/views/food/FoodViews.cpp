/*
 * Shows a food by itself: as a sprite on one picture, as one of several ready objects, or as a
 * copy of a template. The sprite views share ShowFood, which asks the derived class for the
 * sprite; the order version then scales that same picture.
 */
#include "game/kitchen/views/food/FoodViews.h"

#include "game/core/state/GameState.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteFoodView, "Rerorod.Kitchen.Food.FoodView.SpriteFoodView")
{
    type.base<Engine::Component>();
    type.member("LevelSprites", &SpriteFoodView::LevelSprites);
    type.member("SortingOrder", &SpriteFoodView::SortingOrder);
    type.member("Offset", &SpriteFoodView::Offset);
}

DESCRIBE(SpriteFoodViewInfo, "Rerorod.Kitchen.Food.FoodView.SpriteFoodViewInfo")
{
    type.member("Upgrade", &SpriteFoodViewInfo::Upgrade);
    type.member("LevelSprites", &SpriteFoodViewInfo::LevelSprites);
}

DESCRIBE(DependentSpriteFoodView, "Rerorod.Kitchen.Food.FoodView.DependentSpriteFoodView")
{
    type.base<Engine::Component>();
    type.member("Levels", &DependentSpriteFoodView::Levels);
    type.member("SortingOrder", &DependentSpriteFoodView::SortingOrder);
    type.member("Offset", &DependentSpriteFoodView::Offset);
}

DESCRIBE(SceneObjectFoodView, "Rerorod.Kitchen.Food.FoodView.SceneObjectFoodView")
{
    type.base<Engine::Component>();
    type.member("LevelSceneObjects", &SceneObjectFoodView::LevelSceneObjects);
}

DESCRIBE(TemplateFoodView, "Rerorod.Kitchen.Food.FoodView.TemplateFoodView")
{
    type.base<Engine::Component>();
    type.member("LevelTemplates", &TemplateFoodView::LevelTemplates);
}

DESCRIBE(EmptyFoodView, "Rerorod.Kitchen.Food.FoodView.EmptyFoodView")
{ type.base<Engine::Component>(); }

void SpriteFoodViewBase::ShowFood(FoodController& food) {
    // CurrentSprite takes no food, so Fc has to hold the new one before the call.
    Fc = &food;
    ShowSprite(CurrentSprite());
    Picture().SetLocalPosition(Offset);
    // Undoes the scale that an earlier show in an order left on the same picture.
    Picture().LocalScale = {1, 1, 1};
}

void SpriteFoodViewBase::ShowFoodInOrder(FoodController& food, float maxWidthOrder, float maxHeightOrder) {
    ShowFood(food);
    // Must follow ShowFood, which sets the scale back to 1.
    FitIntoOrder(CurrentSprite(), maxWidthOrder, maxHeightOrder);
}

Engine::Asset<Engine::Sprite> DependentSpriteFoodView::CurrentSprite() const {
    // No manager means no sprite, and the picture hides.
    if (!GameState::TryGetManager<UpgradeManager>()) return nullptr;
    const SpriteFoodViewInfo info = AtLevel(Levels, CurUpgradeLevel());
    // With the food at level 1 and the second upgrade at level 2, this reads entry 2 of the
    // sprites in entry 1 of Levels.
    return AtLevel(info.LevelSprites, CurrentUpgradeLevel(info.Upgrade.Name));
}

void SceneObjectFoodView::ShowFood(FoodController& food) {
    Hide();
    if (const auto object = AtLevel(LevelSceneObjects, food.CurUpgradeLevel())) object->SetActive(true);
    Owner().SetActive(true);
}

void SceneObjectFoodView::Hide() {
    for (const auto& object : LevelSceneObjects) object->SetActive(false);
}

void TemplateFoodView::ShowFood(FoodController& food) {
    if (!_instance) {
        const auto model = AtLevel(LevelTemplates, food.CurUpgradeLevel());
        // _instance stays empty here, so the next show tries again with the level of that time.
        if (!model) return;
        _instance = model->Copy(&Owner());
        _instance->Transform.LocalScale = {1, 1, 1};
    }
    _instance->SetActive(true);
}

void TemplateFoodView::Hide() {
    // The copy is kept for the next show.
    if (_instance) _instance->SetActive(false);
}

}  // namespace Rerorod
