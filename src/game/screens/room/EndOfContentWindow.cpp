/*
 * Starts a prestige round when the window is set up, adds its gift to the pending rewards and
 * shows the time that the leaderboard has left. Init is meant to run once for each opening, since
 * every call starts a prestige and adds the rewards again.
 */
#include "game/screens/room/EndOfContentWindow.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/TextWrapper.h"
#include "game/config/rewards/RewardsConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/rewards/RewardInfoProvider.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EndOfContentWindow, "Rerorod.Room.UI.EndOfContentWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("TimerRoot", &EndOfContentWindow::TimerRoot);
    type.member("TimerText", &EndOfContentWindow::TimerText);
}

void EndOfContentWindow::Init() {
    GameState& state = GameState::Instance();
    // The group lives until Init returns, so all the state changes below fall within it.
    const UnsaveGroup group = state.BeginGroupSave();
    state.ProgressController->StartPrestige();
    // Has to come before the TimerRoot check below, or an event started here would not show its
    // timer.
    state.PrestigeLeaderboardController->TryStartNewEvent();
    RewardsController& rewards = *state.RewardsController;
    rewards.AddPendingRewards(rewards.RewardInfoProvider.PrestigeReward().Rewards, "prestige_start");
    // The rewards wait as pending until the window has hidden. The callback captures nothing, so
    // it does not depend on this window still being there.
    Controller()->Hidden().Then([] {
        CommonWindowsHelper::TryShowCommonRewardWindow(
            [] { OrvantaContext::Instance().LoadingService->GoToStart(); }, RewardsTrack::General);
    });

    TimerRoot->SetActive(state.PrestigeLeaderboardController->IsActiveEvent());
    if (TimerRoot->IsActive()) _timer.Start();
}

void EndOfContentWindow::RefreshTimer() {
    const QL::TimeDelta left(GameState::Instance().PrestigeLeaderboardController->GetRemainingTime());
    TimerText->SetupText(TimeDeltaExtensions::GetTimeString(left));
}

}  // namespace Rerorod
