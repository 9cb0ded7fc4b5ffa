/*
 * Picks a food's sprite in two steps: the food's level chooses an entry of Levels, and the level
 * of the upgrade named in that entry chooses the sprite.
 */
#include "game/kitchen/views/food/DependentSpriteFoodView.h"

#include "game/core/state/GameState.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteFoodViewInfo, "Rerorod.Kitchen.Food.FoodView.SpriteFoodViewInfo") {
    type.member("Upgrade", &SpriteFoodViewInfo::Upgrade);
    type.member("LevelSprites", &SpriteFoodViewInfo::LevelSprites);
}

DESCRIBE(DependentSpriteFoodView, "Rerorod.Kitchen.Food.FoodView.DependentSpriteFoodView") {
    type.base<Engine::Component>();
    type.member("Levels", &DependentSpriteFoodView::Levels);
    type.member("SortingOrder", &DependentSpriteFoodView::SortingOrder);
    type.member("Offset", &DependentSpriteFoodView::Offset);
}

Engine::Asset<Engine::Sprite> DependentSpriteFoodView::CurrentSprite() const {
    // Without an UpgradeManager there is no sprite, and neither level is asked for.
    if (!GameState::TryGetManager<UpgradeManager>()) return nullptr;
    const SpriteFoodViewInfo info = AtLevel(Levels, CurUpgradeLevel());
    // With the food at level 1 and the entry's upgrade at 2, lists that are long enough give
    // Levels[1].LevelSprites[2].
    return AtLevel(info.LevelSprites, CurrentUpgradeLevel(info.Upgrade.Name));
}

}  // namespace Rerorod
