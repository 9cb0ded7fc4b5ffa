#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Component.h"
#include "game/basics/ids/KitchenModels.h"

namespace Rerorod {

struct LevelPreview {
    Engine::Asset<Engine::Sprite> Active;
};

struct UpgradePreview {
    UpgradeModel Upgrade;
    std::vector<LevelPreview> LevelPreviews;

    /// The picture after so many steps of the upgrade.
    Engine::Asset<Engine::Sprite> GetSprite(int32_t level) const;
};

/// Which picture stands for an upgrade at each of its levels. A picture that nobody has drawn is empty.
class UpgradesSpriteSetup : public Engine::Component {
public:
    std::vector<UpgradePreview> UpgradePreviews;
};

}  // namespace Rerorod
