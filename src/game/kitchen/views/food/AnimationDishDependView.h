#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/FoodLooks.h"
#include "game/kitchen/views/ViewBases.h"
#include "game/kitchen/views/effects/LayerOrderAnimationTimeDepended.h"
#include "game/kitchen/views/food/AnimatedViewBase.h"

namespace Rerorod {

/// A food in a dish, with an animation for each set of foods. At a level that its look has no entry for, it
/// shows nothing.
class AnimationDishDependView : public AnimatedViewBase<IDishViewBase> {
public:
    std::vector<FoodDependedAnimationView> DependedAnimationView;
    Rerorod::LayerOrderAnimationTimeDepended LayerOrderAnimationTimeDepended;
    Engine::Vector2 Offset;

    void ShowDish(FoodController& food, const FoodControllers& foods) override;
    void ShowDishOrder(FoodController&, const FoodControllers&, float, float) override {}
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}

    void OnFrame() override;

private:
    std::string ComponentName() const override { return "AnimationDishDependView"; }
};

}  // namespace Rerorod
