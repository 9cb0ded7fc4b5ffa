/*
 * Shows a food through one copy of a template, made at the first show and then only switched on
 * and off.
 */
#include "game/kitchen/views/food/TemplateFoodView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TemplateFoodView, "Rerorod.Kitchen.Food.FoodView.TemplateFoodView") {
    type.base<Engine::Component>();
    type.member("LevelTemplates", &TemplateFoodView::LevelTemplates);
}

void TemplateFoodView::ShowFood(FoodController& food) {
    if (!_instance) {
        const auto model = AtLevel(LevelTemplates, food.CurUpgradeLevel());
        // Nothing is made for a level without a template, and a later show tries again.
        if (!model) return;
        _instance = model->Copy(&Owner());
        _instance->Transform.LocalScale = {1, 1, 1};
    }
    _instance->SetActive(true);
}

void TemplateFoodView::Hide() {
    if (_instance) _instance->SetActive(false);
}

}  // namespace Rerorod
