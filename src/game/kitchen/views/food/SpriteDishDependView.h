#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/food/SpriteViewBase.h"

namespace Rerorod {

/// A food in a dish, with a picture for each set of foods. For a dish that has none, the last one stays.
class SpriteDishDependView : public SpriteViewBase<IDishViewBase> {
public:
    std::vector<FoodDependedSpriteView> DependedSpriteViews;

    void ShowDish(FoodController& food, const FoodControllers& foods) override;
    /// The first look gives the scale, so that all variants of a dish are alike in size.
    void ShowDishOrder(FoodController& food, const FoodControllers& foods, float maxWidthOrder,
                       float maxHeightOrder) override;

private:
    std::string ComponentName() const override { return "SpriteDishDependView"; }
};

}  // namespace Rerorod
