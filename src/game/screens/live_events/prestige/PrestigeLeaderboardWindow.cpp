/*
 * Shows the prestige standings and, when the time of the event is up, brings the event to its end.
 * UpdateView runs in Init and on changes of the controller, and stores the player's index for the
 * centring and the payment. CompleteEvent only keeps an action and hides the window; the start of
 * hiding calls PayAndFinish. That claims the reward, then finishes the event and tries to start
 * the next, at once or by way of the reward window.
 */
#include "game/screens/live_events/prestige/PrestigeLeaderboardWindow.h"

#include "engine/ui/widgets/ScrollView.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/PlainBubble.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/UiManager.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/live_events/prestige/LeaderboardRankView.h"
#include "game/screens/live_events/prestige/PrestigeLeaderboardEntryView.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/hud/MetaTopUI.h"

namespace Rerorod {

DESCRIBE(PrestigeLeaderboardWindow, "Rerorod.Common.UI.PrestigeLeaderboardWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Prestige});
    type.member("LeaderboardView", &PrestigeLeaderboardWindow::LeaderboardView);
    type.member("ScrollRect", &PrestigeLeaderboardWindow::ScrollRect);
    type.member("OpenDescriptionButton", &PrestigeLeaderboardWindow::OpenDescriptionButton);
    type.member("DescriptionBubble", &PrestigeLeaderboardWindow::DescriptionBubble);
    type.member("EndStateTopView", &PrestigeLeaderboardWindow::EndStateTopView);
    type.member("LeaderboardRankView", &PrestigeLeaderboardWindow::LeaderboardRankView);
    type.member("ClaimRoot", &PrestigeLeaderboardWindow::ClaimRoot);
    type.member("ClaimButton", &PrestigeLeaderboardWindow::ClaimButton);
}

namespace {

// Looked up on each call, so the finish callback below needs neither the window nor a kept
// reference.
PrestigeLeaderboardController& Competition() {
    return *GameState::Instance().PrestigeLeaderboardController;
}

}  // namespace

void PrestigeLeaderboardWindow::Init(MetaWindowsHelper& windowsHelper) {
    // Shares in the helper's ownership, as the callback queued in PayAndFinish still uses it after
    // this window has let go.
    _windowsHelper = std::static_pointer_cast<MetaWindowsHelper>(windowsHelper.shared_from_this());
    UpdateView();
    _centering.Begin();
    OpenDescriptionButton->RemoveAllAndAddListener({DescriptionBubble.Get(), &PlainBubble::Show});
    ClaimButton->RemoveAllAndAddListener({this, &PrestigeLeaderboardWindow::Claim});
    Competition().OnChanged.Subscribe(this, {this, &PrestigeLeaderboardWindow::UpdateView});
    // Every way out completes a race that is over: the button, the cross, and the back key too.
    Controller()->StartHide().Then(Runtime::Action(this, &PrestigeLeaderboardWindow::PayAndFinish));
}

void PrestigeLeaderboardWindow::DeInit() {
    _windowsHelper = nullptr;
    Competition().OnChanged.Unsubscribe({this, &PrestigeLeaderboardWindow::UpdateView});
}

void PrestigeLeaderboardWindow::UpdateUiState(bool isShown) {
    BaseWindow::UpdateUiState(isShown);
    // The top bars are shown whatever isShown says, if there is a manager to ask.
    if (const auto ui = GameState::TryGetManager<UiManager>()) {
        for (const auto& bar : ui->GetUi<MetaTopUI>()) bar->Show();
    }
}

void PrestigeLeaderboardWindow::UpdateView() {
    const std::vector<QL::LeaderboardViewInfo> data = Competition().GetLeaderboard();
    _playerIndex = QL::FindPlayerIndex(data);
    // LeaderboardView needs at least one row, even for empty data, as FitRows takes the first as
    // the pattern for its copies.
    FitRows(LeaderboardView, data.size());
    for (size_t i = 0; i < data.size(); ++i) LeaderboardView[i]->Init(static_cast<int32_t>(i), data[i]);
    LeaderboardRankView->Init(_playerIndex);
    EndStateTopView->SetActive(Competition().IsEventTimeCompleted());
    ClaimRoot->SetActive(Competition().IsEventTimeCompleted());
}

void PrestigeLeaderboardWindow::OnFrame() {
    if (_centering.IsDue())
        ScrollRect->CenterOn(LeaderboardView.at(static_cast<size_t>(_playerIndex))->Owner());
}

void PrestigeLeaderboardWindow::CompleteEvent(std::function<void()> finishAction) {
    // While the race still runs there is nothing to pay: the action runs at once and the window
    // stays open.
    if (!Competition().IsEventTimeCompleted()) {
        if (finishAction) finishAction();
        return;
    }
    // Has to be stored before Hide, since the hiding sets off PayAndFinish, which takes it.
    _finishAction = std::move(finishAction);
    Controller()->Hide();
}

void PrestigeLeaderboardWindow::PayAndFinish() {
    // Closing the window during a race leaves the event as it is.
    if (!Competition().IsEventTimeCompleted()) return;
    // The exchange empties the member, and the lambda owns the action, so it can run after the
    // window is gone.
    const auto finish = [finishAction = std::exchange(_finishAction, {})] {
        Competition().FinishEvent();
        Competition().TryStartNewEvent();
        if (finishAction) finishAction();
    };
    // Copied before DeInit clears the member.
    const std::shared_ptr<MetaWindowsHelper> windows = _windowsHelper;
    const int32_t place = _playerIndex + 1;
    // Index 0 claims place 1. The claim comes before FinishEvent, which waits inside finish.
    const bool hasReward = Competition().ClaimLeaderboardReward(place, RewardSourceName);
    // The window leaves with the standings that the player has seen.
    DeInit();
    // With nothing to present, the event is finished right away.
    if (!hasReward) return finish();
    // Captures copies of the helper, the place and finish, and not the window, because the queue
    // may run it later.
    WindowManager::Get().EnqueueCallback(
        [=] { windows->ShowPrestigeLeaderboardRewardWindow(place, finish); });
}

}  // namespace Rerorod
