#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/food/SpriteFoodViewBase.h"

namespace Rerorod {

struct SpriteFoodViewInfo {
    UpgradeModel Upgrade;
    /// By the level of that upgrade.
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;
};

/// A food whose look also follows a second upgrade, such as that of its plate.
class DependentSpriteFoodView : public SpriteFoodViewBase {
public:
    std::vector<SpriteFoodViewInfo> Levels;

private:
    std::string ComponentName() const override { return "DependentSpriteFoodView"; }
    SpriteAsset CurrentSprite() const override;
};

}  // namespace Rerorod
