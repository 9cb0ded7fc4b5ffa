/*
 * Chooses one picture for a group of boosters. Rewards arrive with names, which GetSprite parses
 * into enum values before Find compares them with the entries; larger groups skip both steps and
 * go by count alone.
 */
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"

#include <algorithm>

#include "game/basics/enums/EnumFactories.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "runtime/Describe.h"

namespace Rerorod {

using SpriteAsset = Engine::Asset<Engine::Sprite>;

DESCRIBE(MultiSpriteSetupEntry, "Rerorod.Common.MultiSpriteSetupEntry") {
    type.member("BoosterTypes", &MultiSpriteSetupEntry::BoosterTypes);
    type.member("Sprite", &MultiSpriteSetupEntry::Sprite);
}

DESCRIBE(ShopMultiBoosterSpriteSetup, "Rerorod.Common.ShopMultiBoosterSpriteSetup") {
    type.base<Engine::Component>();
    type.member("Entries", &ShopMultiBoosterSpriteSetup::Entries);
}

SpriteAsset ShopMultiBoosterSpriteSetup::GetSingleBoostSprite(const RewardItemInfo& booster) const {
    // Wraps the booster in a list of one, so its name is parsed as in any small group.
    return GetSprite({booster});
}

SpriteAsset ShopMultiBoosterSpriteSetup::GetSprite(
    const std::vector<RewardItemInfo>& boostersFromReward) const {
    if (boostersFromReward.size() > 2) {
        for (const MultiSpriteSetupEntry& entry : Entries) {
            // The first entry with exactly three types serves here, whichever boosters were given:
            // five boosters get the same picture as three.
            if (entry.BoosterTypes.size() == 3) return entry.Sprite;
        }
        return nullptr;
    }
    std::vector<BoosterType> types;
    for (const RewardItemInfo& booster : boostersFromReward) {
        // emplace_back adds a slot and TryParse writes into it. One name that fails to parse gives
        // up the picture for the whole group.
        if (!BoosterTypeFactory::TryParse(booster.Name, types.emplace_back(), {}, true)) return nullptr;
    }
    return Find(types);
}

SpriteAsset ShopMultiBoosterSpriteSetup::Find(const std::vector<BoosterType>& types) const {
    for (const MultiSpriteSetupEntry& entry : Entries) {
        const auto isShown = [&entry](BoosterType type) {
            return std::ranges::find(entry.BoosterTypes, type) != entry.BoosterTypes.end();
        };
        // Order does not matter: a pair A, B finds an entry listed as B, A. The size check keeps a
        // lone A from taking the picture of that pair.
        if (entry.BoosterTypes.size() == types.size() && std::ranges::all_of(types, isShown))
            return entry.Sprite;
    }
    return nullptr;
}

}  // namespace Rerorod
