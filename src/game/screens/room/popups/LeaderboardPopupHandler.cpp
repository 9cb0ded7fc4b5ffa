#include "game/screens/room/popups/LeaderboardPopupHandler.h"

#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"

namespace Rerorod {

std::vector<PopupHandler::Request> LeaderboardPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    PrestigeLeaderboardController& board = *GameState::Instance().PrestigeLeaderboardController;
    if (!board.IsActiveEvent() || !(board.NeedToOpenSoftUpdateLeaderboard() || board.IsEventTimeCompleted()))
        return {};
    return {[args] {
        const auto window = WindowHelperHolder()->WindowsHelper->ShowLeaderboardWindow(args.Token);
        GameState::Instance().PrestigeLeaderboardController->SetLeaderboardAutoOpenTime();
        GameState::Instance().ProgressController->MovedFromLevel = false;
        return UntilClosed(window);
    }};
}

}  // namespace Rerorod
