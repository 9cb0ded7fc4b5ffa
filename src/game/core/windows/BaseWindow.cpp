/*
 * Moves the scene's interface out of a window's way and back, through the UiManager, and sets the
 * order in which a managed window opens.
 */
#include "game/core/windows/BaseWindow.h"

#include "game/core/state/GameState.h"
#include "game/core/windows/BaseUI.h"
#include "game/core/windows/UiManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseWindow, "Rerorod.Common.UI.BaseWindow") {
    type.base<GameComponent>();
}

DESCRIBE(BaseManagedWindow, "Rerorod.Common.UI.BaseManagedWindow") {
    type.base<BaseWindow>();
}

void BaseWindow::UpdateUiState(bool isShown) {
    const auto uiManager = GameState::TryGetManager<UiManager>();
    if (!uiManager) return;
    if (isShown)
        UiExtensions::Hide(uiManager->GetAllUi());
    else
        UiExtensions::OnWindowHidden(uiManager->GetAllUi());
}

void BaseManagedWindow::Init() {
    // The content is set up before the controller shows it; ShowAction follows once Show has
    // returned.
    InitWindow();
    Controller()->Show();
    ShowAction();
}

}  // namespace Rerorod
