#pragma once

#include "game/common_ui/ButtonWrapper.h"
#include "game/config/popups/PopupInfos.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

/// Follows the rate window when the player is not happy.
class BadReviewWindow : public BaseWindow {
public:
    Engine::Ref<ButtonWrapper> LeaveReviewButton;

    void Init(const RateDialogueTriggerInfo& triggerInfo);

private:
    void OnLeaveReviewClick();

    RateDialogueTriggerInfo _triggerInfo;
};

}  // namespace Rerorod
