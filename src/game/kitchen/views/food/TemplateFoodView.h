#pragma once

#include <vector>

#include "game/kitchen/model/FoodController.h"
#include "game/kitchen/views/ViewBases.h"

namespace Rerorod {

/// Shows a copy of a template, which is chosen once, by the level at the first show. It draws nothing in
/// orders.
class TemplateFoodView : public Engine::Component, public IFoodViewBase {
public:
    std::vector<Engine::Ref<Engine::SceneObject>> LevelTemplates;

    void ShowFood(FoodController& food) override;
    void ShowFoodInOrder(FoodController&, float, float) override {}
    void Hide() override;
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}

private:
    Engine::Ref<Engine::SceneObject> _instance;
};

}  // namespace Rerorod
