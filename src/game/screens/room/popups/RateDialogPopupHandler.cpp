#include "game/screens/room/popups/RateDialogPopupHandler.h"

#include "game/basics/enums/ClientEnums.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/rating/RateDialogManager.h"

namespace Rerorod {

std::vector<PopupHandler::Request> RateDialogPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    using enum CanShowRateWindowResult;
    constexpr RateDialogueTriggerType Occasion = RateDialogueTriggerType::MetaPopup;
    const auto manager = GameState::TryGetManager<RateDialogManager>();
    if (!manager || GameState::Instance().ProgressController->IsPrestigeRunning()) return {};
    const CanShowRateWindowResult answer = manager->CanShowRateDialog(Occasion, false);
    if (!args.IsPreview && (answer == SkipNoInternet || answer == SkipNotFinishedLevelOnFirstTime))
        RateDialogManager::ReportSkip(answer, Occasion);
    if (answer != CanShow) return {};
    return {
        [manager, args] { return UntilClosed(manager->TryShowRateDialogByTrigger(Occasion, args.Token)); }};
}

}  // namespace Rerorod
