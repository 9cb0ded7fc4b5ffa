/*
 * Shows an on-screen button on desktop platforms only and passes its clicks to the back button
 * manager.
 */
#include "game/screens/level/hud/DesktopExitGameButton.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/state/GameState.h"
#include "game/screens/scene/BaseBackButtonManager.h"
#include "ql/core/PlatformDetector.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(DesktopExitGameButton, "Rerorod.Kitchen.UI.DesktopExitGameButton") {
    type.base<Engine::Component>();
    type.member("Wrapper", &DesktopExitGameButton::Wrapper);
}

void DesktopExitGameButton::OnStart() {
    Owner().SetActive(QL::PlatformDetector::IsDesktopRuntimePlatform());
    // Replaces earlier listeners, so one click goes back only once.
    Wrapper->RemoveAllAndAddListener({this, &DesktopExitGameButton::OnClick});
}

void DesktopExitGameButton::OnClick() {
    // Without a manager the click does nothing.
    if (const auto backButton = GameState::TryGetManager<BaseBackButtonManager>()) backButton->ForceGoBack();
}

}  // namespace Rerorod
