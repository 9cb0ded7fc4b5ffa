#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/basics/enums/PurchaseEnums.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class LocaleTextDynamic;

struct BadgeType {
    Rerorod::LabelType LabelType = Rerorod::LabelType::Nothing;
    Engine::Ref<Engine::SceneObject> BadgeVisual;
    Engine::Ref<LocaleTextDynamic> BadgeText;
};

/// The ribbon that praises a card: "Best value".
class ShopItemBadge : public Engine::Component {
public:
    std::vector<BadgeType> ItemBadges;

    void SetupBadge(LabelType label);
};

}  // namespace Rerorod
