#pragma once

#include "game/kitchen/views/food/SpriteViewBase.h"

namespace Rerorod {

/// What the still pictures of a food by itself share. Lists have an entry for each level of the food's
/// upgrade.
class SpriteFoodViewBase : public SpriteViewBase<IFoodViewBase> {
public:
    Engine::Vector3 Offset;

    void ShowFood(FoodController& food) override;
    void ShowFoodInOrder(FoodController& food, float maxWidthOrder, float maxHeightOrder) override;

protected:
    virtual SpriteAsset CurrentSprite() const = 0;
};

}  // namespace Rerorod
