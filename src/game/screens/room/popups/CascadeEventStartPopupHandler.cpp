#include "game/screens/room/popups/CascadeEventStartPopupHandler.h"

#include "game/core/live_events/CascadeEventController.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"

namespace Rerorod {

std::vector<PopupHandler::Request> CascadeEventStartPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    CascadeEventController& event = *GameState::Instance().CascadeEventController;
    if (!event.IsEventActive() || event.IsVisiblyStarted()) return {};
    return {[args] {
        return UntilClosed(WindowHelperHolder()->WindowsHelper->ShowCascadeEventWindow(args.Token));
    }};
}

}  // namespace Rerorod
