/*
 * Passes the wish to leave a bad review on to RateDialogManager. Init must run before a click can
 * do so, since it stores the trigger info and attaches the handler.
 */
#include "game/screens/dialogs/BadReviewWindow.h"

#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/room/rating/RateDialogManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BadReviewWindow, "Rerorod.Common.UI.CommonWindows.BadReviewWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("LeaveReviewButton", &BadReviewWindow::LeaveReviewButton);
}

void BadReviewWindow::Init(const RateDialogueTriggerInfo& triggerInfo) {
    _triggerInfo = triggerInfo;
    LeaveReviewButton->RemoveAllAndAddListener({this, &BadReviewWindow::OnLeaveReviewClick});
}

void BadReviewWindow::OnLeaveReviewClick() {
    WindowManager::Get().TryToHideAllWindows();
    // Without a manager the click does no more than ask the windows to hide.
    if (const auto manager = GameState::TryGetManager<RateDialogManager>())
        manager->OnBadReview(_triggerInfo);
}

}  // namespace Rerorod
