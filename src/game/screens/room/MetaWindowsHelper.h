#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/config/popups/PopupInfos.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"

namespace Rerorod {

/// Opens the windows of the main screen, each with the setup that it needs. The tasks end when the window has
/// closed; they give false when it never opened or the wait was cancelled.
class MetaWindowsHelper : public CommonWindowsHelper {
public:
    void ShowStartLevelWindow();
    void TryShowEndOfContentWindow();
    void ShowSettingsWindow();
    void ShowProfileWindow();
    void ShowSponsorAdPreviewWindow(std::vector<RewardItemInfo> rewards, std::function<void()> refreshAction);

    Engine::Task<bool> ShowCascadeEventWindow(Engine::CancellationToken token = {});
    Engine::Task<bool> ShowTournamentWindow(Engine::CancellationToken token = {});
    Engine::Task<bool> ShowLeaderboardWindow(Engine::CancellationToken token = {});
    void ShowPrestigeLeaderboardRewardWindow(int32_t place, std::function<void()> hideAction);
    Engine::Task<bool> ShowCrossPromoWindow(std::string source, Engine::CancellationToken token = {});

    /// Never waits for a download.
    Engine::Task<bool> TryShowRateDialogWindow(RateDialogueTriggerInfo trigger,
                                               Engine::CancellationToken token = {});
    void TryShowBadReviewWindow(const RateDialogueTriggerInfo& trigger);
};

}  // namespace Rerorod
