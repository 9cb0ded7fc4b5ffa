#pragma once

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

/// Points to the privacy policy before the player goes on.
class PrivacyPreviewWindow : public BaseWindow {
public:
    Engine::Ref<ButtonWrapper> PrivacyButton;
    Engine::Ref<ButtonWrapper> ContinueButton;

    void Init();

private:
    void OnContinueClick();
};

/// Opens the privacy policy in the browser. A build that names no address shows a sheet that says so.
void OpenPrivacyPolicy();

}  // namespace Rerorod
