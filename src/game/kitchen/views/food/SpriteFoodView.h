#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/food/SpriteFoodViewBase.h"

namespace Rerorod {

/// A food by itself, as a still picture.
class SpriteFoodView : public SpriteFoodViewBase {
public:
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;

private:
    std::string ComponentName() const override { return "SpriteFoodView"; }
    SpriteAsset CurrentSprite() const override { return LevelSprite(LevelSprites); }
};

}  // namespace Rerorod
