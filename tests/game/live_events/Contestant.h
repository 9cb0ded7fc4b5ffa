#pragma once

#include "engine/device/Device.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/rewards/BaseRewardWindow.h"
#include "support/Player.h"

/// A player on the main screen, on a day when the letter hunt and the word cup are both on. Offers and the
/// question for a rating leave this one alone.
class Contestant : public Player {
public:
    // Enough for each
    static constexpr int HuntWins = 17;
    static constexpr int CupWins = 30;

    /// To the same day of the calendar's two weeks.
    static Runtime::TimeSpan FourYears() { return Runtime::TimeSpan::FromDays(104 * 14); }

    explicit Contestant(Progress progress, Launch launch = {})
        : Player(std::move(progress), Undisturbed(std::move(launch))) {}

    static Rerorod::CascadeEventController& Hunt() { return *State().CascadeEventController; }
    static Rerorod::TournamentController& Cup() { return *State().TournamentController; }
    /// With those that still wait to be shown.
    static int Coins() {
        int coins = State().CurrencyController->GetCurrencyValue(Rerorod::CurrencyType::Soft);
        for (const auto track : {Rerorod::RewardsTrack::General, Rerorod::RewardsTrack::LiveEvents}) {
            for (const auto& reward : State().RewardsController->GetAllPendingRewardInfos(track)) {
                if (reward.Name == "Soft") coins += reward.Value;
            }
        }
        return coins;
    }
    static void SetOnline(bool isOnline) {
        using enum Engine::NetworkReachability;
        Engine::Device::Shared().Reachability = [=] { return isOnline ? LocalNetwork : NotReachable; };
    }

    void WaitForRoom() {
        WaitUntil([] { return !Rerorod::WindowManager::Get().HasWindows(); }, "no window");
        Wait(0.6);
    }
    void CloseHuntWindow() {
        Tap("Let's play");
        WaitForRoom();
    }
    void TapCollect() {
        const Engine::Ref<Rerorod::BaseRewardWindow> window = &WaitFor<Rerorod::BaseRewardWindow>();
        Tap(*window->Owner().Find("Collect"));
        WaitUntil([&] { return !window || !window->Controller()->IsVisible(); }, "the rewards to go");
    }
    void CollectReward() {
        TapCollect();
        WaitForRoom();
    }
    void WinLevel(int number) {
        Tap("Level " + std::to_string(number));
        SolveLevel();
        Tap("WinWindow/Buttons/Collect");
        WaitForScene("Start");
    }

private:
    static Launch Undisturbed(Launch launch) {
        launch.Date = {2026, 12, 26, 12, 0, 0, 0, Runtime::DateTimeKind::Utc};
        launch.Prepare = [prepare = launch.Prepare] {
            for (const std::string popup : {"sales", "rate_dialog"})
                EditConfig("Main/DefsConfig", "handler_name=\"" + popup, "handler_name=\"login_reminder");
            if (prepare) prepare();
        };
        return launch;
    }
};
