#pragma once

#include "game/common_ui/ButtonWrapper.h"
#include "game/config/popups/PopupInfos.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class MetaWindowsHelper;

/// Asks whether the player likes the game. Who does goes on to the store; who does not is asked what is
/// wrong.
class RateWindow : public BaseWindow {
public:
    Engine::Ref<ButtonWrapper> ProblemsButton;
    Engine::Ref<ButtonWrapper> ReviewButton;

    void Init(MetaWindowsHelper& windowsHelper, const RateDialogueTriggerInfo& triggerInfo);

private:
    void OpenReview();
    void OpenBadReview();
    void OnClose();

    bool _skipped = false;
    MetaWindowsHelper* _windowsHelper = nullptr;  // the scene's, with which the opening ends
    RateDialogueTriggerInfo _triggerInfo;
};

}  // namespace Rerorod
