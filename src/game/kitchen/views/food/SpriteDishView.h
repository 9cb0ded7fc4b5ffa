#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/food/SpriteViewBase.h"

namespace Rerorod {

/// A food as a part of a dish: one picture, which moves as foods are added. Lists have an entry for each
/// level of the food's upgrade.
class SpriteDishView : public SpriteViewBase<IDishViewBase> {
public:
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;
    std::vector<FoodOffset> Offsets;

    void ShowDish(FoodController& food, const FoodControllers& foods) override;
    void ShowDishOrder(FoodController& food, const FoodControllers& foods, float maxWidthOrder,
                       float maxHeightOrder) override;

private:
    std::string ComponentName() const override { return "SpriteDishView"; }
};

}  // namespace Rerorod
