/*
 * Connects a booster button to the booster manager, so that a press during a level uses the
 * booster or offers its window. Setup must run first, as the booster type is read from the button.
 */
#include "game/screens/level/hud/BaseInLevelBoostUI.h"

#include "engine/objects/SceneObject.h"
#include "game/core/state/GameState.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/SelectableBoosterButton.h"
#include "game/screens/level/LevelProcessManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseInLevelBoostUI, "Rerorod.Kitchen.UI.BaseInLevelBoostUI") {
    type.base<BaseLevelComponent>();
    type.member("BoosterButton", &BaseInLevelBoostUI::BoosterButton);
}

Rerorod::BoosterType BaseInLevelBoostUI::BoosterType() const {
    return BoosterButton->BoosterType;
}

void BaseInLevelBoostUI::Setup() {
    // A button that is already assigned is kept; the search is only a fallback.
    if (!BoosterButton) BoosterButton = Owner().GetComponentInChildren<SelectableBoosterButton>();
    BoosterButton->Setup(BoosterType());
    BoosterButton->RemoveAllAndAddListener({this, &BaseInLevelBoostUI::OnInLevelBoosterPress});
}

void BaseInLevelBoostUI::OnInLevelBoosterPress() {
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!session || !session->IsLevelActive() || !boosters) return;
    const Rerorod::BoosterType type = BoosterType();
    // The order matters: an active booster isn't used twice, and one that is owned but can't be
    // used now opens no window. Only when none is left does the window appear.
    if (boosters->IsBoosterActive({type}) || boosters->TryUseBooster(type) || boosters->HasBooster(type))
        return;
    boosters->ShowBoosterWindow(type, false);
}

}  // namespace Rerorod
