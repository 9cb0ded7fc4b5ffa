#pragma once

#include "game/config/rewards/RewardItemInfo.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"

namespace Rerorod {

/// Opens the windows of a level, each at its moment, and lets the game go on when one of them has closed.
class KitchenWindowsHelper : public CommonWindowsHelper {
public:
    // Seconds in which the player sees what happened before a window covers it.
    static constexpr float WinWindowShowDelay = 0.3f;
    static constexpr float ReplayWindowShowDelay = 0.5f;

    // Only while the level is being played
    void TryShowPauseWindow();
    void TryShowLastChanceWindowByTime();
    void TryShowLastChanceWindowByVisitor();

    void TryShowExitConfirmWindow();
    /// Takes the place of all open windows. Ends when it has closed, or could not be opened.
    Engine::Task<> TryShowWinWindow();
    /// Waits for its turn behind the windows that are open.
    Engine::Task<> TryShowReplayWindow();
    Engine::Task<bool> TryShowBoosterRecommendationWindow();
    Engine::Task<bool> TryShowLossEarningsWindow(const RewardItemInfo& coinReward, int32_t adMultiplier);

    void ShowWindowOnLevelFail() override { TryShowReplayWindow().Forget(); }
    void TryShowStartLevelWindowWithRecommendation(BoosterType boosterType) override;

protected:
    void OnWindowHide(const WindowHide& event) override;
};

}  // namespace Rerorod
