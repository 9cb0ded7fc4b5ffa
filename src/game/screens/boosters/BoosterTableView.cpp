/*
 * Decides once, when the object starts, whether it is visible; boosters that change later in the
 * level have no effect.
 */
#include "game/screens/boosters/BoosterTableView.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/core/levels/LevelController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterTableView, "Rerorod.Behaviour.BoosterTableView") {
    type.base<Engine::Component>();
    type.member("RequiredBooster", &BoosterTableView::RequiredBooster);
    type.member("Disable", &BoosterTableView::Disable);
}

void BoosterTableView::OnStart() {
    const bool isAnyActive = std::ranges::any_of(RequiredBooster, [](BoosterType type) {
        return GameState::Instance().LevelController->IsBoosterActive(type);
    });
    // With Disable false an active booster shows the object; with Disable true it hides it. An
    // empty list counts as no active booster.
    Owner().SetActive(isAnyActive != Disable);
}

}  // namespace Rerorod
