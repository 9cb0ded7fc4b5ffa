#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Component.h"
#include "game/basics/KitchenModels.h"
#include "game/basics/enums/RewardEnums.h"

/// Which picture stands for a shop pack, a set of boosters, a room or an upgrade. Designers keep each setup
/// as a template of its own, most of them in bundles, and the game looks pictures up by name. A picture that
/// nobody has drawn is empty.
namespace Rerorod {

struct RewardItemInfo;

struct ItemIcon {
    std::string ItemName;
    Engine::Asset<Engine::Sprite> Sprite;
    Engine::Asset<Engine::Sprite> BackSprite;
};

/// Icons by name, each with a picture for its background.
struct ItemIconSet {
    std::vector<ItemIcon> Icons;

    /// Null when there is none.
    const ItemIcon* GetItem(std::string_view itemName) const;
    Engine::Asset<Engine::Sprite> GetIcon(std::string_view itemName) const;
    Engine::Asset<Engine::Sprite> GetBackIcon(std::string_view itemName) const;
};

class ShopSpriteSetup : public Engine::Component {
public:
    ItemIconSet ShopPackIcons;
};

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

struct RoomBackground {
    std::string PackName;
    Engine::Asset<Engine::Sprite> NormalBackgroundSprite;
    Engine::Asset<Engine::Sprite> PrestigeBackgroundSprite;
};

/// The room behind each pack of levels; for a pack without one, that of the first.
class RoomBackSpriteSetup : public Engine::Component {
public:
    std::vector<RoomBackground> RoomBackgrounds;

    Engine::Asset<Engine::Sprite> GetNormalBackground(std::string_view packName) const;
    Engine::Asset<Engine::Sprite> GetPrestigeBackground(std::string_view packName) const;

private:
    RoomBackground Find(std::string_view packName) const;
};

struct LevelPreview {
    Engine::Asset<Engine::Sprite> Active;
};

struct UpgradePreview {
    UpgradeModel Upgrade;
    std::vector<LevelPreview> LevelPreviews;

    /// After so many steps of the upgrade.
    Engine::Asset<Engine::Sprite> GetSprite(int32_t level) const;
};

class UpgradesSpriteSetup : public Engine::Component {
public:
    std::vector<UpgradePreview> UpgradePreviews;
};

}  // namespace Rerorod
