#include "game/screens/level/KitchenWindowsHelper.h"

#include "engine/tasks/Waits.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/state/GameState.h"
#include "game/core/state/PauseController.h"
#include "game/events/WindowEvents.h"
#include "game/screens/boosters/BoosterRecommendationWindow.h"
#include "game/screens/level/loss/LoseLastChanceWindow.h"
#include "game/screens/level/loss/LossEarningsWindow.h"
#include "game/screens/level/loss/ReplayWindow.h"
#include "game/screens/level/pause/ExitLevelConfirmWindow.h"
#include "game/screens/level/pause/PauseWindow.h"
#include "game/screens/level/start/StartLevelWindow.h"
#include "game/screens/level/win/WinWindow.h"

namespace Rerorod {

void KitchenWindowsHelper::TryShowPauseWindow() {
    if (IsLevelBeingPlayed()) ShowWindow<PauseWindow>(&PauseWindow::Setup);
}

void KitchenWindowsHelper::TryShowLastChanceWindowByTime() {
    if (IsLevelBeingPlayed()) ShowWindow<LoseLastChanceWindow>(&LoseLastChanceWindow::InitLoseByTime);
}

void KitchenWindowsHelper::TryShowLastChanceWindowByVisitor() {
    if (IsLevelBeingPlayed()) ShowWindow<LoseLastChanceWindow>(&LoseLastChanceWindow::InitLoseByVisitor);
}

void KitchenWindowsHelper::TryShowExitConfirmWindow() {
    ShowWindow<ExitLevelConfirmWindow>(&ExitLevelConfirmWindow::Setup);
}

Engine::Task<> KitchenWindowsHelper::TryShowWinWindow() {
    TryToHideAllWindows();
    co_await Engine::Seconds(WinWindowShowDelay);
    const auto closed = ShowWindow<WinWindow>([](WinWindow& window) {
        window.Init();
        ShowThen(window);
    });
    co_await closed;
}

/// The keyboard stays blocked until the player has answered, so a request that comes to nothing is repeated.
Engine::Task<> KitchenWindowsHelper::TryShowReplayWindow() {
    const auto session = GameState::TryGetManager<ILevelSession>();
    for (bool isAnswered = false; session && !isAnswered;) {
        co_await Engine::Seconds(ReplayWindowShowDelay);
        while (session->IsLevelActive() && WindowManager::Get().HasWindows()) co_await Engine::NextFrame();
        if (!session->IsLevelActive()) co_return;
        const auto closed = ShowOrEnqueueSingleWindow<ReplayWindow>(&ReplayWindow::Init);
        isAnswered = co_await closed;
    }
}

Engine::Task<bool> KitchenWindowsHelper::TryShowBoosterRecommendationWindow() {
    return ShowOrEnqueueSingleWindowAsync<BoosterRecommendationWindow>(
        [](BoosterRecommendationWindow& window) {
            window.Init();
            ShowThen(window);
        });
}

Engine::Task<bool> KitchenWindowsHelper::TryShowLossEarningsWindow(const RewardItemInfo& coinReward,
                                                                   int32_t adMultiplier) {
    return ShowOrEnqueueSingleWindowAsync<LossEarningsWindow>([=](LossEarningsWindow& window) {
        window.Init(coinReward, adMultiplier);
        ShowThen(window);
    });
}

void KitchenWindowsHelper::TryShowStartLevelWindowWithRecommendation(BoosterType boosterType) {
    ShowWindow<StartLevelWindow>([boosterType](StartLevelWindow& window) {
        window.SetupRecommendation(boosterType);
        ShowThen(window);
    });
}

void KitchenWindowsHelper::OnWindowHide(const WindowHide& event) {
    GameState::Instance().PauseController->UnpauseBy(event.WindowController);
}

}  // namespace Rerorod
