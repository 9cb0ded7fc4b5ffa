/*
 * Offers a single popup request, the tournament window, when a tournament is active and its time
 * has run out; otherwise the list is empty.
 */
#include "game/screens/room/popups/TournamentPopupHandler.h"

#include "game/core/live_events/TournamentController.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"

namespace Rerorod {

std::vector<PopupHandler::Request> TournamentPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    TournamentController& tournament = *GameState::Instance().TournamentController;
    if (!tournament.IsEventActive() || !tournament.IsEventTimeCompleted()) return {};
    // The arguments are captured by value because the request runs after this call has returned.
    return {[args] {
        return UntilClosed(WindowHelperHolder()->WindowsHelper->ShowTournamentWindow(args.Token));
    }};
}

}  // namespace Rerorod
