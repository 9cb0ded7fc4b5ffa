/*
 * Prepares and shows the window that leads to the store. Setup does everything in one call, up to
 * Show, so its caller must not add a ShowThen.
 */
#include "game/screens/dialogs/ForceUpdateWindow.h"

#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/environment/StorePage.h"
#include "game/core/environment/VersionController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ForceUpdateWindow, "Rerorod.Common.UI.CommonWindows.ForceUpdateWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("InstallButton", &ForceUpdateWindow::InstallButton);
    type.member("DismissButton", &ForceUpdateWindow::DismissButton);
}

void ForceUpdateWindow::Setup(const std::string& storeLink, ForceUpdateReason reason,
                              std::function<void()> closeAction) {
    if (closeAction) Controller()->Hidden().Then(std::move(closeAction));
    // One flag drives both ways out, the dismiss button and hiding by the player, so that they
    // cannot disagree.
    const bool isOptional = reason == ForceUpdateReason::NewerVersionRecommended;
    DismissButton->SetActive(isOptional);
    Controller()->SetCanBeHiddenByPlayer(isOptional);
    // The lambda copies the link, since the reference ends with the call. A click leaves the
    // window open.
    InstallButton->RemoveAllAndAddListener({this, "Install", [storeLink] { OpenStorePage(storeLink); }});
    GameAnalytics::Facade().LogEvent(
        ForceUpdateWindowShown(GameState::Instance().VersionController->Version(), reason));
    Controller()->Show();
}

}  // namespace Rerorod
