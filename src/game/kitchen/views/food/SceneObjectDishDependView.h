#pragma once

#include <vector>

#include "game/kitchen/model/FoodController.h"
#include "game/kitchen/views/FoodLooks.h"
#include "game/kitchen/views/ViewBases.h"

namespace Rerorod {

/// A food in a dish, with an object for each set of foods, as large in an order as anywhere else.
class SceneObjectDishDependView : public Engine::Component, public IDishViewBase {
public:
    std::vector<FoodDependedSceneObjectView> DependedSceneObjectsViews;

    void ShowDish(FoodController& food, const FoodControllers& foods) override;
    void ShowDishOrder(FoodController& food, const FoodControllers& foods, float, float) override {
        ShowDish(food, foods);
    }
    void Hide() override;
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}
};

}  // namespace Rerorod
