/*
 * Init attaches the confirm handler and DeInit removes it, so a window that is used again needs
 * another Init before its button works.
 */
#pragma once

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

/// Asks before the game quits.
class ExitConfirmationWindow : public BaseWindow {
public:
    Engine::Ref<ButtonWrapper> ConfirmButton;

    void Init() { ConfirmButton->RemoveAllAndAddListener({this, &ExitConfirmationWindow::OnConfirmClick}); }
    void DeInit() override { ConfirmButton->RemoveAllListeners(); }

private:
    void OnConfirmClick();
};

}  // namespace Rerorod
