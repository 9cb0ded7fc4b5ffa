#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Component.h"
#include "game/basics/enums/RewardEnums.h"

namespace Rerorod {

struct RewardItemInfo;

struct MultiSpriteSetupEntry {
    std::vector<BoosterType> BoosterTypes;
    Engine::Asset<Engine::Sprite> Sprite;
};

/// One picture for all the boosters that are given together.
class ShopMultiBoosterSpriteSetup : public Engine::Component {
public:
    std::vector<MultiSpriteSetupEntry> Entries;

    Engine::Asset<Engine::Sprite> GetSingleBoostSprite(BoosterType type) const { return Find({type}); }
    Engine::Asset<Engine::Sprite> GetSingleBoostSprite(const RewardItemInfo& booster) const;
    /// All sets of three and more share the picture of three.
    Engine::Asset<Engine::Sprite> GetSprite(const std::vector<RewardItemInfo>& boostersFromReward) const;

private:
    Engine::Asset<Engine::Sprite> Find(const std::vector<BoosterType>& types) const;
};

}  // namespace Rerorod
