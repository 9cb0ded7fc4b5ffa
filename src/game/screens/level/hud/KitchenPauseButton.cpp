/*
 * Ties the button on the same object to the pause window of the level.
 */
#include "game/screens/level/hud/KitchenPauseButton.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/state/GameState.h"
#include "game/screens/level/LevelProcessManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(KitchenPauseButton, "Rerorod.Kitchen.UI.KitchenPauseButton") {
    type.base<BaseLevelComponent>();
}

// The button must sit on this very object, as children aren't searched. Earlier listeners are
// dropped, so a repeated Init doesn't double the click.
void KitchenPauseButton::Init(LevelStarter&) {
    Owner().GetComponent<ButtonWrapper>()->RemoveAllAndAddListener({this, &KitchenPauseButton::OnClick});
}

void KitchenPauseButton::OnClick() {
    if (const auto session = GameState::TryGetManager<LevelProcessManager>()) session->ShowPauseWindow();
}

}  // namespace Rerorod
