/*
 * Wires one button that hides the lives window, and unwires it again in Deinit.
 */
#include "game/screens/lives/AllLivesRestoredSubWindow.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/windows/WindowController.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AllLivesRestoredSubWindow, "Rerorod.Room.UI.AllLivesRestoredSubWindow") {
    type.base<Engine::Component>();
    type.member("PlayButton", &AllLivesRestoredSubWindow::PlayButton);
}

void AllLivesRestoredSubWindow::Init(const Engine::Ref<WindowController>& controller) {
    // Earlier listeners go first, so a repeated Init still hides once per click. The listener
    // keeps its own reference to the controller.
    PlayButton->RemoveAllAndAddListener({this, "Close", [controller] { controller->Hide(); }});
}

void AllLivesRestoredSubWindow::Deinit() {
    PlayButton->RemoveAllListeners();
}

}  // namespace Rerorod
