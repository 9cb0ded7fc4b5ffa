/*
 * Turns the player's answer into one of three results: a good rate, the bad review window or a
 * skip. Init assumes a skip, the buttons withdraw that, and OnClose reports it if it still stands.
 */
#include "game/screens/dialogs/RateWindow.h"

#include "game/core/state/GameState.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/rating/RateDialogManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RateWindow, "Rerorod.Common.UI.CommonWindows.RateWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("ProblemsButton", &RateWindow::ProblemsButton);
    type.member("ReviewButton", &RateWindow::ReviewButton);
}

void RateWindow::Init(MetaWindowsHelper& windowsHelper, const RateDialogueTriggerInfo& triggerInfo) {
    _skipped = true;
    // Kept as a plain pointer, so the helper must outlive the clicks on this window.
    _windowsHelper = &windowsHelper;
    _triggerInfo = triggerInfo;
    ProblemsButton->RemoveAllAndAddListener({this, &RateWindow::OpenBadReview});
    ReviewButton->RemoveAllAndAddListener({this, &RateWindow::OpenReview});
    Controller()->Hidden().Then([this] { OnClose(); });
}

void RateWindow::OpenReview() {
    // Must be cleared before Hide, or OnClose could report a skip as well.
    _skipped = false;
    Controller()->Hide();
    if (const auto manager = GameState::TryGetManager<RateDialogManager>()) manager->OnGoodRate(_triggerInfo);
}

void RateWindow::OpenBadReview() {
    _skipped = false;
    Controller()->Hide();
    _windowsHelper->TryShowBadReviewWindow(_triggerInfo);
}

void RateWindow::OnClose() {
    const auto manager = GameState::TryGetManager<RateDialogManager>();
    // Runs after every hide, but does nothing once a button was used.
    if (_skipped && manager) manager->OnSkippedReview(_triggerInfo);
}

}  // namespace Rerorod
