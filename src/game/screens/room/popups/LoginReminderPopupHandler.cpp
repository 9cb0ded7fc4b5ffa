#include "game/screens/room/popups/LoginReminderPopupHandler.h"

#include "game/config/account/LoginInfos.h"
#include "game/core/account/CloudController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/screens/account/login/LoginWindow.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"

namespace Rerorod {

std::vector<PopupHandler::Request> LoginReminderPopupHandler::GetRequests(const PopupsRequestArgs&) {
    const GameState& state = GameState::Instance();
    const auto info = state.DefsController->BrainCloudLoginInfo();
    if (!state.CloudController->MayInviteToLogin(info->RegularReminderStartLevel) ||
        state.TimeController->InterpolatedTime() < state.CloudController->RegularReminderTimeoutEnd())
        return {};
    return {[&state, info] {
        state.CloudController->SetRegularReminderTimeoutEnd(state.TimeController->InterpolatedTime() +
                                                            info->RegularReminderTimeout.Span);
        return UntilClosed(CommonWindowsHelper::TryShowLoginWindow(LoginWindow::Mode::Reminder));
    }};
}

}  // namespace Rerorod
