/*
 * Asks the progress controller whether a prestige round runs and switches the two roots in
 * opposite directions. It listens to no event, so after the start, a change of that state shows
 * only when Refresh is called again.
 */
#include "game/screens/boosters/PrestigeView.h"

#include "engine/objects/SceneObject.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PrestigeView, "Rerorod.Behaviour.PrestigeView") {
    type.base<Engine::Component>();
    type.member("NormalRoot", &PrestigeView::NormalRoot);
    type.member("PrestigeRoot", &PrestigeView::PrestigeRoot);
}

void PrestigeView::Refresh() {
    const bool isPrestige = GameState::Instance().ProgressController->IsPrestigeRunning();
    if (NormalRoot) NormalRoot->SetActive(!isPrestige);
    if (PrestigeRoot) PrestigeRoot->SetActive(isPrestige);
}

}  // namespace Rerorod
