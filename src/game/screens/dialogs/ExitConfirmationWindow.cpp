/*
 * Asks the engine to quit once the player confirms, then hides the window, which still matters if
 * Quit returns before the game has ended.
 */
#include "game/screens/dialogs/ExitConfirmationWindow.h"

#include "engine/objects/World.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ExitConfirmationWindow, "Rerorod.Common.UI.CommonWindows.ExitConfirmationWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("ConfirmButton", &ExitConfirmationWindow::ConfirmButton);
}

void ExitConfirmationWindow::OnConfirmClick() {
    Engine::World::Get().Quit();
    Controller()->Hide();
}

}  // namespace Rerorod
