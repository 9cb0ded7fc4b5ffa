/*
 * Looks up shop pack icons by item name. GetItem does the search, and the two sprite getters build
 * on it, turning a missing item into an empty asset.
 */
#include "game/common_ui/assets/ShopSpriteSetup.h"

#include "runtime/Describe.h"

namespace Rerorod {

using SpriteAsset = Engine::Asset<Engine::Sprite>;

DESCRIBE(ItemIcon, "Rerorod.Common.ItemIcon") {
    type.member("ItemName", &ItemIcon::ItemName);
    type.member("Sprite", &ItemIcon::Sprite);
    type.member("BackSprite", &ItemIcon::BackSprite);
}

DESCRIBE(ItemIconSet, "Rerorod.Common.ItemIconSet") {
    type.member("Icons", &ItemIconSet::Icons);
}

DESCRIBE(ShopSpriteSetup, "Rerorod.Common.ShopSpriteSetup") {
    type.base<Engine::Component>();
    type.member("ShopPackIcons", &ShopSpriteSetup::ShopPackIcons);
}

const ItemIcon* ItemIconSet::GetItem(std::string_view itemName) const {
    for (const ItemIcon& icon : Icons) {
        // An empty name finds nothing, even if an icon was left without a name. Otherwise the
        // first exact match wins, and the pointer leads into Icons.
        if (!itemName.empty() && icon.ItemName == itemName) return &icon;
    }
    return nullptr;
}

SpriteAsset ItemIconSet::GetIcon(std::string_view itemName) const {
    const ItemIcon* icon = GetItem(itemName);
    return icon ? icon->Sprite : nullptr;
}

SpriteAsset ItemIconSet::GetBackIcon(std::string_view itemName) const {
    const ItemIcon* icon = GetItem(itemName);
    // Empty both for an unknown name and for an icon without a background; GetItem tells the two
    // apart.
    return icon ? icon->BackSprite : nullptr;
}

}  // namespace Rerorod
