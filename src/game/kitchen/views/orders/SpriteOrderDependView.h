#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/orders/SpriteOrderViewBase.h"

namespace Rerorod {

/// A food in a visitor's order, with a picture for each set of foods.
class SpriteOrderDependView : public SpriteOrderViewBase {
public:
    std::vector<FoodDependedSpriteView> DependedSpriteViews;

private:
    std::string ComponentName() const override { return "SpriteOrderDependView"; }
    SpriteAsset CurrentSprite(const FoodControllers& foods) const override {
        return SpriteFor(DependedSpriteViews, foods);
    }
};

}  // namespace Rerorod
