#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Component.h"

namespace Rerorod {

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

/// Which picture stands for a shop pack. Designers keep it as a template of its own, and the game looks
/// pictures up by name. A picture that nobody has drawn is empty.
class ShopSpriteSetup : public Engine::Component {
public:
    ItemIconSet ShopPackIcons;
};

}  // namespace Rerorod
