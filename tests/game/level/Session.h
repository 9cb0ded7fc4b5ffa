#pragma once

#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/loss/ReplayWindow.h"
#include "game/screens/level/win/WinWindow.h"
#include "support/Player.h"

using namespace Rerorod;

/// So far that mistakes count, and not so far that the main screen has anything to say.
constexpr int Wins = 3;

inline const Launch Crosswords{.Arguments = {"--flag", "new_gameplay=true"}};

inline Progress::Change Coins(int32_t count) {
    return [count](GameState& state) {
        state.CurrencyController->SetCurrency(CurrencyType::Soft, count, "test");
    };
}

/// A player who goes in and out of levels.
struct Session : Player {
    using Player::Player;

    static int32_t Lives() { return State().EnergyController->EnergyAmount(); }
    static int32_t Coins() { return State().CurrencyController->GetCurrencyValue(CurrencyType::Soft); }
    static int32_t LevelsWon() { return State().ProgressController->TotalCompletedLevelsCount(); }
    static std::shared_ptr<LevelProcessManager> Level() {
        return GameState::TryGetManager<LevelProcessManager>();
    }

    /// By the main screen's button.
    void Play() {
        Tap(State().ProgressController->IsPrestigeRunning() ? "NextLevel/Prestige" : "NextLevel/Play");
        WaitForPuzzle();
    }
    /// Past whatever the main screen has to say.
    void Enter(LevelStartParams start = {State().ProgressController->CurrentLevelId()}) {
        State().LevelController->StartLevel(start);
        WaitUntil([this] { return Scene() != "Start"; }, "the level");
        WaitForPuzzle();
    }
    /// Up to the win window, with its button.
    void Win() {
        SolveLevel();
        WaitFor("WinWindow/Buttons/Collect");
    }
    void Collect() {
        Tap("WinWindow/Buttons/Collect");
        WaitForScene("Start");
    }
    void LeaveLevel() {
        Tap("Top/Pause");
        Tap("Leave level");
        WaitForScene("Start");
    }
    void WatchAd() {
        WaitFor("AdPage/Clock");
        WaitUntil([this] { return !Sees("AdPage/Clock"); }, "the ad's end");
    }
    void WaitForNoWindow() {
        WaitUntil([this] { return !Find<BaseWindow>(); }, "the last window to close");
    }
};
