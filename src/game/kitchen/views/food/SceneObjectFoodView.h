#pragma once

#include <vector>

#include "game/kitchen/model/FoodController.h"
#include "game/kitchen/views/ViewBases.h"

namespace Rerorod {

/// Shows one of the objects below it. It draws nothing in orders.
class SceneObjectFoodView : public Engine::Component, public IFoodViewBase {
public:
    std::vector<Engine::Ref<Engine::SceneObject>> LevelSceneObjects;

    void ShowFood(FoodController& food) override;
    void ShowFoodInOrder(FoodController&, float, float) override {}
    void Hide() override;
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}
};

}  // namespace Rerorod
