/*
 * Puts an effect instance under an object when its upgrade is opened, stands at one of the listed
 * levels and has not been marked as shown. Init makes these checks and creates the instance right
 * away, while the mark is set by a task at the end of the frame. Objects whose Init runs within
 * the same frame therefore all read the unmarked state.
 */
#include "game/kitchen/upgrades/UpgradeEffect.h"

#include <algorithm>

#include "engine/tasks/Waits.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/core/loading/ObjectTemplatesController.h"
#include "game/core/state/GameState.h"
#include "game/events/KitchenEvents.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UpgradeEffectView, "Rerorod.Kitchen.Upgrades.UpgradeEffectView") {
    type.base<Engine::Component>();
}

DESCRIBE(UpgradeEffect, "Rerorod.Kitchen.Upgrades.UpgradeEffect") {
    type.base<BaseLevelComponent>();
    type.member("Levels", &UpgradeEffect::Levels);
    type.member("Upgrade", &UpgradeEffect::Upgrade);
}

void UpgradeEffect::Init(LevelStarter&) {
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    if (!upgrades || !upgrades->IsUpgradeOpened(Upgrade.Name) ||
        upgrades->IsShownUpgradeInRestaurant(Upgrade.Name))
        return;
    if (!ActiveInHierarchy() ||
        std::ranges::count(Levels, upgrades->GetCurrentUpgradeLevel(Upgrade.Name)) == 0)
        return;

    const auto sample =
        GameState::Instance().ObjectTemplatesController->GetTemplateFromCache<UpgradeEffectView>();
    // An object that already has a child gets no instance, nor does any object when the cache
    // holds no template. The upgrade is marked as shown in these cases too.
    if (sample && Owner().ChildCount() == 0) CreateInstance(sample, &Owner());
    MarkAsShown().Forget();
}

Engine::Task<> UpgradeEffect::MarkAsShown() {
    // Other objects of the same upgrade must still find it new.
    co_await Engine::FrameEnd();
    if (const auto upgrades = GameState::TryGetManager<UpgradeManager>())
        upgrades->AddShownUpgradeInRestaurant(Upgrade.Name);
    QL::EventManager::Fire(KitchenUpgradeEffect{});
}

}  // namespace Rerorod
