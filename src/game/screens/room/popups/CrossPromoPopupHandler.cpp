#include "game/screens/room/popups/CrossPromoPopupHandler.h"

#include "game/config/live_events/ExternalPromoConfig.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CrossPromoController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "runtime/DateTime.h"

namespace Rerorod {

static bool IsPromoDue() {
    const GameState& state = GameState::Instance();
    CrossPromoController& promos = *state.CrossPromoController;
    const auto promo = promos.GetCurrentPromoConfig();
    if (!promos.HasActivePromo() || !promo ||
        state.ProgressController->TotalCompletedLevelsCount() <= promo->MinLevel)
        return false;
    if (promo->PromoId != promos.LastPromoId()) return true;
    const Runtime::TimeSpan pause = promo->CrossPromoWindowAutoOpenLoop;
    return pause > Runtime::TimeSpan::Zero() &&
           state.TimeController->InterpolatedTime() - promos.LastShownDate() > pause;
}

std::vector<PopupHandler::Request> CrossPromoPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    if (!IsPromoDue()) return {};
    return {[args] {
        GameState::Instance().CrossPromoController->SetAutoOpenedInfo();
        return UntilClosed(WindowHelperHolder()->WindowsHelper->ShowCrossPromoWindow("auto", args.Token));
    }};
}

}  // namespace Rerorod
