/*
 * Describes the sprite setups for shop packs, booster groups, rooms and upgrades, and implements
 * their lookups. Each lookup scans or indexes a short list held by the setup and returns a sprite
 * by value. They differ in what a miss means: icons and booster groups give an empty asset, while
 * rooms log an error and fall back to the first pack. Nothing is cached, so a changed list takes
 * effect at the next call.
 */
#include "game/common_ui/assets/SpriteSetups.h"

#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/EnumFactories.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "ql/core/Collections.h"
#include "ql/core/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

using SpriteAsset = Engine::Asset<Engine::Sprite>;

DESCRIBE(ItemIcon, "Rerorod.Common.ItemIcon")
{
    type.member("ItemName", &ItemIcon::ItemName);
    type.member("Sprite", &ItemIcon::Sprite);
    type.member("BackSprite", &ItemIcon::BackSprite);
}

DESCRIBE(ItemIconSet, "Rerorod.Common.ItemIconSet")
{ type.member("Icons", &ItemIconSet::Icons); }

// The setup holds a single ItemIconSet, so the icon list lies one level deeper than in the other
// setups.
DESCRIBE(ShopSpriteSetup, "Rerorod.Common.ShopSpriteSetup")
{
    type.base<Engine::Component>();
    type.member("ShopPackIcons", &ShopSpriteSetup::ShopPackIcons);
}

DESCRIBE(MultiSpriteSetupEntry, "Rerorod.Common.MultiSpriteSetupEntry")
{
    type.member("BoosterTypes", &MultiSpriteSetupEntry::BoosterTypes);
    type.member("Sprite", &MultiSpriteSetupEntry::Sprite);
}

DESCRIBE(ShopMultiBoosterSpriteSetup, "Rerorod.Common.ShopMultiBoosterSpriteSetup")
{
    type.base<Engine::Component>();
    type.member("Entries", &ShopMultiBoosterSpriteSetup::Entries);
}

DESCRIBE(RoomBackground, "Rerorod.Common.RoomBackground")
{
    type.member("PackName", &RoomBackground::PackName);
    type.member("NormalBackgroundSprite", &RoomBackground::NormalBackgroundSprite);
    type.member("PrestigeBackgroundSprite", &RoomBackground::PrestigeBackgroundSprite);
}

DESCRIBE(RoomBackSpriteSetup, "Rerorod.Common.RoomBackSpriteSetup")
{
    type.base<Engine::Component>();
    type.member("RoomBackgrounds", &RoomBackSpriteSetup::RoomBackgrounds);
}

DESCRIBE(LevelPreview, "Rerorod.Common.LevelPreview")
{ type.member("Active", &LevelPreview::Active); }

// Upgrade says which upgrade the previews belong to; the position in LevelPreviews says which
// level, so their order matters.
DESCRIBE(UpgradePreview, "Rerorod.Common.UpgradePreview")
{
    type.member("Upgrade", &UpgradePreview::Upgrade);
    type.member("LevelPreviews", &UpgradePreview::LevelPreviews);
}

DESCRIBE(UpgradesSpriteSetup, "Rerorod.Common.UpgradesSpriteSetup")
{
    type.base<Engine::Component>();
    type.member("UpgradePreviews", &UpgradesSpriteSetup::UpgradePreviews);
}

// Linear search by exact name, case included. With duplicate names the earlier icon hides the
// later one.
const ItemIcon* ItemIconSet::GetItem(std::string_view itemName) const {
    for (const ItemIcon& icon : Icons) {
        // Without the check for an empty name, a request with no name would match an icon whose
        // ItemName was never filled in.
        if (!itemName.empty() && icon.ItemName == itemName) return &icon;
    }
    return nullptr;
}

SpriteAsset ItemIconSet::GetIcon(std::string_view itemName) const {
    const ItemIcon* icon = GetItem(itemName);
    // The null check comes first because GetItem reports a miss as a null pointer; here it becomes
    // an empty asset.
    return icon ? icon->Sprite : nullptr;
}

SpriteAsset ItemIconSet::GetBackIcon(std::string_view itemName) const {
    const ItemIcon* icon = GetItem(itemName);
    return icon ? icon->BackSprite : nullptr;
}

SpriteAsset ShopMultiBoosterSpriteSetup::GetSingleBoostSprite(const RewardItemInfo& booster) const {
    // Takes the path through names; the overload for a BoosterType goes straight to Find, with
    // nothing to parse.
    return GetSprite({booster});
}

SpriteAsset ShopMultiBoosterSpriteSetup::GetSprite(
    const std::vector<RewardItemInfo>& boostersFromReward) const {
    // Three or more boosters are not parsed at all, so an unknown name among them does no harm
    // here, while in a group of one or two it empties the result.
    if (boostersFromReward.size() > 2) {
        for (const MultiSpriteSetupEntry& entry : Entries) {
            if (entry.BoosterTypes.size() == 3) return entry.Sprite;
        }
        return nullptr;
    }
    std::vector<BoosterType> types;
    for (const RewardItemInfo& booster : boostersFromReward) {
        // The new slot is filled in place through the reference from emplace_back, so types keeps
        // the order and the count of the rewards.
        if (!BoosterTypeFactory::TryParse(booster.Name, types.emplace_back(), {}, true)) return nullptr;
    }
    // With no boosters, types is empty and matches only an entry that lists no types.
    return Find(types);
}

SpriteAsset ShopMultiBoosterSpriteSetup::Find(const std::vector<BoosterType>& types) const {
    for (const MultiSpriteSetupEntry& entry : Entries) {
        const auto isShown = [&entry](BoosterType type) {
            return std::ranges::find(entry.BoosterTypes, type) != entry.BoosterTypes.end();
        };
        // Both conditions are needed: all_of alone would let a single booster match a pair that
        // contains it, and would let an empty list match the first entry.
        if (entry.BoosterTypes.size() == types.size() && std::ranges::all_of(types, isShown))
            return entry.Sprite;
    }
    return nullptr;
}

SpriteAsset RoomBackSpriteSetup::GetNormalBackground(std::string_view packName) const {
    return Find(packName).NormalBackgroundSprite;
}

SpriteAsset RoomBackSpriteSetup::GetPrestigeBackground(std::string_view packName) const {
    return Find(packName).PrestigeBackgroundSprite;
}

// Shared by both getters, so a missing pack logs an error at each call of either one.
RoomBackground RoomBackSpriteSetup::Find(std::string_view packName) const {
    for (const RoomBackground& background : RoomBackgrounds) {
        if (background.PackName == packName) return background;
    }
    QL::Log::TraceErrorFormat(RerorodLogTag::Room, "Pack {0} is not found! Returning first pack.", packName);
    // The fallback is chosen by position: reordering RoomBackgrounds changes the room that unknown
    // packs get.
    return QL::GetAtOrDefault(RoomBackgrounds, 0);
}

SpriteAsset UpgradePreview::GetSprite(int32_t level) const {
    // The level is used as an index with no offset: 0 takes the first preview and 2 the third.
    // With three previews, level 3 is past the end and left to GetAtOrDefault.
    return QL::GetAtOrDefault(LevelPreviews, level).Active;
}

}  // namespace Rerorod
