#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/orders/SpriteOrderViewBase.h"

namespace Rerorod {

/// A food in a visitor's order, as a picture for each level of its upgrade.
class SpriteOrderView : public SpriteOrderViewBase {
public:
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;

private:
    std::string ComponentName() const override { return "SpriteOrderView"; }
    SpriteAsset CurrentSprite(const FoodControllers&) const override { return LevelSprite(LevelSprites); }
};

}  // namespace Rerorod
