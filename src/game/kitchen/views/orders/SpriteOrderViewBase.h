#pragma once

#include <vector>

#include "game/kitchen/views/food/SpriteViewBase.h"

namespace Rerorod {

/// What the pictures of a food in a visitor's order share, where it is smaller, turned or moved. Lists have
/// an entry for each level of the food's upgrade.
class SpriteOrderViewBase : public SpriteViewBase<IOrderViewBase> {
public:
    /// The number of foods places the picture, through Offsets, and Offset does not count.
    bool UseNewOffsets = false;
    std::vector<FoodOffset> Offsets;
    Engine::Vector3 Offset;
    float Scale = 1;
    /// Degrees, however the bubble is turned.
    float Rotation = 0;

    void ShowOrder(FoodController& food, const FoodControllers& foods) override;

protected:
    virtual SpriteAsset CurrentSprite(const FoodControllers& foods) const = 0;
};

}  // namespace Rerorod
