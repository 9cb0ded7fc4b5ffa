/*
 * Runs the tournament's screen from its opening to the claim of the reward. Init wires the
 * controls and the events, and UpdateView picks the look from two separate facts: whether the time
 * is up, and whether the player is still on the starting stage. The filling of the bar and the
 * reward bubble are coroutines under the token of _timedSteps, which DeInit cancels. The buttons
 * only hide the window; CompleteEvent follows once it is hidden, and acts only if the time is up.
 */
#include "game/screens/live_events/tournament/TournamentWindow.h"

#include "engine/tasks/Waits.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/PlainBubble.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/localization/LocaleText.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/HideWhenOnTop.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/live_events/leaderboard/LeaderboardView.h"
#include "game/screens/live_events/progress/CascadeEventProgressView.h"
#include "game/screens/live_events/progress/CascadeEventTimer.h"
#include "game/screens/live_events/rewards/CascadeEventRewardTemplate.h"
#include "game/screens/live_events/tournament/TournamentBar.h"
#include "game/screens/live_events/tournament/TournamentHintView.h"
#include "game/screens/live_events/tournament/TournamentLockedAnimation.h"
#include "game/screens/live_events/tournament/TournamentResourceView.h"

namespace Rerorod {

DESCRIBE(TournamentWindow, "Rerorod.Common.UI.TournamentWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("BackView", &TournamentWindow::BackView);
    type.member("EventHeaderText", &TournamentWindow::EventHeaderText);
    type.member("EventCompleteText", &TournamentWindow::EventCompleteText);
    type.member("GiftsCounter", &TournamentWindow::GiftsCounter);
    type.member("LeaderboardView", &TournamentWindow::LeaderboardView);
    type.member("GetRewardsButton", &TournamentWindow::GetRewardsButton);
    type.member("CloseButton", &TournamentWindow::CloseButton);
    type.member("GrandRewardButton", &TournamentWindow::GrandRewardButton);
    type.member("HintButton", &TournamentWindow::HintButton);
    type.member("EventProgressView", &TournamentWindow::EventProgressView);
    type.member("EventTimer", &TournamentWindow::EventTimer);
    type.member("GrandRewardBubble", &TournamentWindow::GrandRewardBubble);
    type.member("GrandRewardBlock", &TournamentWindow::GrandRewardBlock);
    type.member("HintView", &TournamentWindow::HintView);
    type.member("LockedHintView", &TournamentWindow::LockedHintView);
    type.member("LockedHintTitle", &TournamentWindow::LockedHintTitle);
    type.member("LockedAnimation", &TournamentWindow::LockedAnimation);
    type.member("LockedBackBar", &TournamentWindow::LockedBackBar);
    type.member("DefaultBackBar", &TournamentWindow::DefaultBackBar);
    type.member("DelayBeforeShowProgressBar", &TournamentWindow::DelayBeforeShowProgressBar);
}

namespace {

// How long the grand reward's bubble stays up when the window opens it by itself.
constexpr float GrandRewardShowSeconds = 2;

// Looked up at each call, so the callbacks below need not capture the controller.
TournamentController& WindowsTournament() {
    return *GameState::Instance().TournamentController;
}

}  // namespace

void TournamentWindow::Init() {
    TournamentController& tournament = WindowsTournament();
    QL::CascadeEventActiveEventManager& manager = *tournament.ActiveEventManager();
    // A second Init must not leave the timed steps of the first one running. A cancelled source
    // cannot be used again, hence the new one, which also ends with the window's life.
    _timedSteps.Cancel();
    _timedSteps = Engine::CancellationSource({LifeToken()});

    EventHeaderText->SetText(Runtime::Format(EventTitleFormat, manager.ActiveEventViewId()));
    // Pairs the controller's shared owner with the address of one of its events, so the event
    // stays alive for as long as the pair is held.
    const auto owner = tournament.shared_from_this();
    LeaderboardView->Init(
        {owner, &tournament.OnChangedPlayerScore()}, {owner, &tournament.OnChangedAnyBotScore()},
        [](int32_t place) { return WindowsTournament().GetLeaderboardReward(place); },
        [] { return WindowsTournament().GetLeaderboard(); });
    TournamentBar::StartTimer(*EventTimer);
    InitProgressBar();
    // Every way out completes an event that is over: the buttons, and the back key too.
    for (const auto& button : {GetRewardsButton, CloseButton})
        button->RemoveAllAndAddListener({this, &TournamentWindow::Close});
    Controller()->Hidden().Then(Runtime::Action(this, &TournamentWindow::CompleteEvent));
    // Has to follow the leaderboard's Init, since it asks for the player's rewards, and to precede
    // InitGrandReward, which checks whether the bar was left active here.
    UpdateView();
    InitGrandReward();

    HintView->Init();
    // The hint opens only by its button. The locked hint is not switched here, because UpdateView
    // has already shown or hidden it.
    HintView->Owner().SetActive(false);
    HintButton->RemoveAllAndAddListener({HintView.Get(), &TournamentHintView::Show});
    LockedHintView->Init();
    LockedAnimation->Init(*this);

    // Any of these three can make the look stale. DeInit goes through the same list, so an event
    // added here has to be added there too.
    for (QL::EventBus<>* event :
         {&LeaderboardView->OnUpdated, &manager.OnEventStarted, &tournament.OnEventTimeCompleted})
        event->Subscribe(this, {this, &TournamentWindow::UpdateView});
    manager.OnEventConcluded.Subscribe(this, {this, &TournamentWindow::OnEventConcluded});
    EventProgressView->EventProgressAnimator->OnStageChanged.Subscribe(
        this, {this, &TournamentWindow::OnStageChanged});
    // Stays behind LockedAnimation->Init, which reads this flag: set earlier, it would keep the
    // lock from closing before the player's eyes on the first opening.
    tournament.SetWindowWasShown(true);
}

void TournamentWindow::DeInit() {
    TournamentController& tournament = WindowsTournament();
    QL::CascadeEventActiveEventManager& manager = *tournament.ActiveEventManager();
    // Stops the waiting coroutines before the views they would touch are shut down.
    _timedSteps.Cancel();
    LeaderboardView->DeInit();
    EventTimer->Deinit();
    EventProgressView->DeInit();
    LockedAnimation->DeInit();
    for (QL::EventBus<>* event :
         {&LeaderboardView->OnUpdated, &manager.OnEventStarted, &tournament.OnEventTimeCompleted})
        event->Unsubscribe({this, &TournamentWindow::UpdateView});
    manager.OnEventConcluded.Unsubscribe({this, &TournamentWindow::OnEventConcluded});
    EventProgressView->EventProgressAnimator->OnStageChanged.Unsubscribe(
        {this, &TournamentWindow::OnStageChanged});
}

// The bar and the grand reward

void TournamentWindow::InitProgressBar() {
    const TournamentController& tournament = WindowsTournament();
    QL::CascadeEventProgress start = tournament.EventProgress();
    // While items can be taken, the bar opens empty and then grows to the real count: with 7 items
    // in the current stage it runs from 0 to 7. Otherwise it starts at the true progress.
    if (tournament.CanTakeItems()) start.ItemsCount = 0;
    EventProgressView->Init(TournamentBar::Source());
    // The getter outlives this function, so it holds its own copy of the start.
    EventProgressView->EventProgressAnimator->Setup([start] { return start; },
                                                    tournament.ActiveEventManager());
    FillProgressBar(start, _timedSteps.Token()).Forget();
}

Engine::Task<> TournamentWindow::FillProgressBar(QL::CascadeEventProgress start,
                                                 Engine::CancellationToken token) {
    // The bar would otherwise fill while the window is still on its way in.
    co_await Engine::Until([this] { return Controller()->IsVisible(); }, token);
    co_await Engine::Seconds(DelayBeforeShowProgressBar, token);
    // Items that came meanwhile have set the bar going already.
    if (!token.IsCancelled() && !EventProgressView->IsFlowRunning())
        EventProgressView->EventProgressAnimator->PlayProgressAnimation(start,
                                                                        WindowsTournament().EventProgress());
}

void TournamentWindow::InitGrandReward() {
    const TournamentController& tournament = WindowsTournament();
    const QL::CascadeEventActiveEventManager& manager = *tournament.ActiveEventManager();
    const RewardPackInfo* reward =
        tournament.GetRewardPackForEvent(manager.GetRewardId(manager.MaxStageIndex()));
    // Without a reward pack the button gets no listener and the bubble is not opened.
    if (!reward) return;
    GrandRewardButton->RemoveAllAndAddListener({GrandRewardBubble.Get(), &PlainBubble::Show});
    GrandRewardBlock->Init(*reward);
    // The bubble opens by itself only while the event runs and the bar is on screen; later the
    // button still opens it.
    if (EventProgressView->Owner().IsActive() && manager.IsActiveEventRunning())
        ShowGrandReward(GrandRewardShowSeconds, _timedSteps.Token()).Forget();
}

Engine::Task<> TournamentWindow::ShowGrandReward(float seconds, Engine::CancellationToken token) {
    co_await Engine::Until([this] { return Controller()->IsVisible(); }, token);
    // The same delay as the bar's, so both start together: with the default, the bubble opens 0.2
    // seconds after the window is visible and hides 2 seconds later.
    co_await Engine::Seconds(DelayBeforeShowProgressBar, token);
    if (token.IsCancelled()) co_return;
    GrandRewardBubble->Show();
    co_await Engine::Seconds(seconds, token);
    // A cancelled wait comes through here as well, so the bubble does not stay open; by then the
    // reference may be empty.
    if (GrandRewardBubble) GrandRewardBubble->Hide();
}

// The three looks

void TournamentWindow::UpdateView() {
    using Pictures = TournamentEventCdnResourcesNames;
    const TournamentController& tournament = WindowsTournament();
    // With no active event there is nothing to read, so the last look stays. OnEventConcluded can
    // lead here in that state.
    if (!tournament.IsEventActive()) return;
    const bool isOver = tournament.IsEventTimeCompleted();
    // Shown only when the time is up, the player's place has a reward, and it has not been claimed
    // yet.
    GetRewardsButton->Owner().SetActive(isOver && LeaderboardView->PlayerRewards() &&
                                        !tournament.IsLeaderboardRewardClaimed());
    EventTimer->Owner().SetActive(!isOver);
    EventProgressView->Owner().SetActive(!isOver);
    EventCompleteText->Owner().SetActive(isOver);
    BackView->Setup(isOver ? Pictures::EventWindowCompleteBackground : Pictures::EventWindowActiveBackground);
    UpdateGiftsCounter();

    // Independent of isOver, so the looks combine: a player still on the starting stage when the
    // time runs out gets the text for a missed event and the invitation to the next one.
    const bool isLocked = tournament.IsStageForStartTournament(tournament.EventProgress().Stage);
    EventCompleteText->SetText(isLocked ? EventMissedId : EventCompleteId);
    LockedHintView->Owner().SetActive(isLocked);
    LockedHintTitle->Id = isOver ? NextInvitationId : InvitationId;
    LockedHintTitle->UpdateText();
    LockedBackBar->SetActive(isLocked);
    LeaderboardView->ScrollRect->Content->SetActive(!isLocked);
    LeaderboardView->SetActiveStickyViews(!isLocked);
    DefaultBackBar->SetActive(!isLocked);
    GiftsCounter->Owner().SetActive(!isLocked);
    HintButton->Owner().SetActive(!isLocked);
}

void TournamentWindow::UpdateGiftsCounter() {
    const QL::CascadeEventActiveEventManager& manager = *WindowsTournament().ActiveEventManager();
    const int32_t total = manager.TotalEventStages();
    // With ten stages and stage index 3 the counter reads 3/10; when no more items can be taken it
    // reads 10/10.
    const int32_t reached = WindowsTournament().CanTakeItems() ? manager.ActiveEventStageIndex() : total;
    GiftsCounter->SetTextFormat(GiftsCounterId, Runtime::Format("{0}/{1}", reached, total));
}

// The end

void TournamentWindow::OnEventConcluded(QL::CascadeEventFinishReason) {
    UpdateView();
    // If an event is still active after this one has concluded, the window stays, with its look
    // just updated.
    if (!WindowsTournament().IsEventActive()) HideWhenOnTop(Controller());
}

void TournamentWindow::CompleteEvent() {
    TournamentController& tournament = WindowsTournament();
    // Closing the window in the middle of an event changes nothing.
    if (!tournament.IsEventTimeCompleted()) return;
    const RewardTitleInfo title = tournament.GetRewardTitleInfo(EventTitleFormat);
    // The index counts from zero and places from one, so index 0 claims the reward of place 1. The
    // result decides whether there is a reward to show.
    const bool hasReward =
        tournament.ClaimLeaderboardReward(LeaderboardView->PlayerPlaceIndex() + 1, RewardSourceName);
    // Should the calendar lose the event meanwhile, the next one may be on when the rewards are taken.
    const auto finish = [eventId = tournament.ActiveEventManager()->ActiveEventId()] {
        // Holds only the event's id and not the window, which may be gone when the reward window
        // calls this.
        if (WindowsTournament().ActiveEventManager()->ActiveEventId() == eventId)
            WindowsTournament().FinishEvent();
    };
    // With a reward, finishing is left to the reward window's callback; without one, nobody would
    // call it, so the event is finished at once.
    if (hasReward)
        CommonWindowsHelper::TryShowCommonRewardWindow(finish, RewardsTrack::LiveEvents, &title);
    else
        tournament.FinishEvent();
}

}  // namespace Rerorod
