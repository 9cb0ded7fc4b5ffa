#include "game/screens/live_events/tournament/TournamentButton.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/World.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Slider.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/events/SceneEvents.h"
#include "game/events/WindowEvents.h"
#include "game/screens/live_events/progress/CascadeEventProgressView.h"
#include "game/screens/live_events/progress/CascadeEventSubRewardsView.h"
#include "game/screens/live_events/progress/CascadeEventTimer.h"
#include "game/screens/live_events/tournament/TournamentBar.h"
#include "game/screens/live_events/tournament/TournamentLockedAnimation.h"
#include "game/screens/live_events/tournament/TournamentWindow.h"
#include "game/screens/rewards/flight/RewardsCollectionAnimator.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/StartStarter.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

DESCRIBE(TournamentButton, "Rerorod.Common.UI.TournamentButton") {
    type.base<FlyingRewardTarget>();
    type.member("Button", &TournamentButton::Button);
    type.member("NotificationRoot", &TournamentButton::NotificationRoot);
    type.member("EventTimer", &TournamentButton::EventTimer);
    type.member("EventProgressView", &TournamentButton::EventProgressView);
    type.member("PlaceText", &TournamentButton::PlaceText);
    type.member("MinProgressBarSize", &TournamentButton::MinProgressBarSize);
    type.member("MaxProgressBarSize", &TournamentButton::MaxProgressBarSize);
    type.member("PhaseAnimation", &TournamentButton::PhaseAnimation);
    type.member("LockedAnimation", &TournamentButton::LockedAnimation);
    type.member("NoInternetConnectionIcon", &TournamentButton::NoInternetConnectionIcon);
}

namespace {

/// Seconds for which the filled bar can be read.
constexpr double BarRestSeconds = 2;

TournamentController& ButtonsTournament() {
    return *GameState::Instance().TournamentController;
}

std::vector<QL::EventBus<>*> TournamentChanges() {
    TournamentController& tournament = ButtonsTournament();
    QL::CascadeEventActiveEventManager& manager = *tournament.ActiveEventManager();
    return {&manager.OnItemBeforeReceived, &manager.OnItemReceived, &tournament.OnEventTimeCompleted,
            &tournament.OnChangedPlayerScore(), &tournament.OnChangedAnyBotScore()};
}

}  // namespace

void TournamentButton::Init() {
    using Self = TournamentButton;
    FlyingRewardTarget::Init();
    _starter = Engine::World::Get().FindComponent<StartStarter>();
    if (!_subRewardsScale) _subRewardsScale = SubRewards().Transform.LocalScale;
    Button->RemoveAllAndAddListener({this, &Self::OnClick});

    QL::CascadeEventActiveEventManager& manager = *ButtonsTournament().ActiveEventManager();
    manager.OnEventStarted.Subscribe(this, {this, &Self::Bind});
    manager.OnEventConcluded.Subscribe(this, {this, &Self::OnEventConcluded});
    for (QL::EventBus<>* event : TournamentChanges()) event->Subscribe(this, {this, &Self::UpdateView});
    EventProgressView->EventProgressAnimator->OnStageChanged.Subscribe(this, {this, &Self::OnStageChanged});
    EventProgressView->EventProgressAnimator->OnAnimationRoutineFinished.Subscribe(
        this, {this, &Self::OnAnimationFinished});
    QL::EventManager::Subscribe<WindowShow>(this, {this, &Self::OnWindowShown});
    QL::EventManager::Subscribe<InternetConnectionStatusChanged>(this,
                                                                 {this, &Self::OnInternetStatusChanged});
    Bind();
}

void TournamentButton::DeInit() {
    using Self = TournamentButton;
    QL::CascadeEventActiveEventManager& manager = *ButtonsTournament().ActiveEventManager();
    manager.OnEventStarted.Unsubscribe({this, &Self::Bind});
    manager.OnEventConcluded.Unsubscribe({this, &Self::OnEventConcluded});
    for (QL::EventBus<>* event : TournamentChanges()) event->Unsubscribe({this, &Self::UpdateView});
    EventProgressView->EventProgressAnimator->OnStageChanged.Unsubscribe({this, &Self::OnStageChanged});
    EventProgressView->EventProgressAnimator->OnAnimationRoutineFinished.Unsubscribe(
        {this, &Self::OnAnimationFinished});
    QL::EventManager::Unsubscribe<WindowShow>({this, &Self::OnWindowShown});
    QL::EventManager::Unsubscribe<InternetConnectionStatusChanged>({this, &Self::OnInternetStatusChanged});

    EventTimer->Deinit();
    EventProgressView->DeInit();
    LockedAnimation->DeInit();
    if (_subRewardsScale) SubRewards().Transform.LocalScale = *_subRewardsScale;
}

void TournamentButton::Bind() {
    Owner().SetActive(ButtonsTournament().IsEventActive());
    UpdateView();
    TournamentBar::StartTimer(*EventTimer);
    EventProgressView->Init(TournamentBar::Source());
    Bar().Transform.SetSize(MinProgressBarSize);
    SubRewards().Transform.LocalScale = {};
    LockedAnimation->Init(*this);
}

bool TournamentButton::IsFlowRunning() const {
    // Nothing moves on a button that has gone with its tournament.
    return Owner().IsActive() && (EventProgressView->IsFlowRunning() || LockedAnimation->IsPlaying() ||
                                  _itemAcquired.IsPlaying() || _barOpening.IsPlaying());
}

void TournamentButton::UpdateView() {
    const TournamentController& tournament = ButtonsTournament();
    // A new calendar can bring an event back without a start.
    if (tournament.IsEventActive() && !Owner().IsActive()) return Bind();
    Owner().SetActive(tournament.IsEventActive());
    if (!tournament.IsEventActive()) return;
    const bool isOnline = !InternetWatcher::IsInternetMissing();
    NotificationRoot->SetActive(isOnline &&
                                (tournament.IsEventTimeCompleted() || !tournament.WindowWasShown()));
    PlaceText->SetActive(!tournament.IsStageForStartTournament(tournament.EventProgress().Stage));
    PlaceText->GetComponentInChildren<Engine::Text>(Engine::Inactive::Include)->Value =
        std::to_string(tournament.GetPlayerPlaceInLeaderboard());
    NoInternetConnectionIcon->SetActive(!isOnline);
    EventTimer->SetWorking(isOnline);
}

void TournamentButton::OnEventConcluded(QL::CascadeEventFinishReason reason) {
    UpdateView();
    // An event that the calendar has lost has no window of its own to show what it pays.
    if (reason == QL::CascadeEventFinishReason::Config)
        CommonWindowsHelper::TryShowCommonRewardWindow(LifeToken(), {}, RewardsTrack::LiveEvents).Forget();
}

void TournamentButton::OnClick() {
    if (InternetWatcher::IsInternetMissing())
        return CommonWindowsHelper::ShowNoInternetConnectionErrorWindow();
    if (const auto windows = WindowHelperHolder::RoomHelper())
        windows->ShowTournamentWindow(LifeToken()).Forget();
}

void TournamentButton::OnWindowShown(const WindowShow& shown) {
    if (shown.WindowController->Owner().GetComponent<TournamentWindow>()) UpdateView();
}

// Items

void TournamentButton::OnFlyingItemAcquired() {
    ++_arrivedItems;
    _itemAcquired = TweenHelper::ReplaceSequence(this, _itemAcquired, true, true);
    PhaseAnimation->PlayFirstAnimation();
    _itemAcquired.Append(ScaleButton(0.9f, 0.1))
        .Append(ScaleButton(1.04f, 0.1))
        .Append(ScaleButton(1, 0.2, Engine::Ease::OutQuad));
    _itemAcquired.AppendCallback([this] { CheckArrivedItems(); });
}

void TournamentButton::CheckArrivedItems() {
    const auto views = static_cast<int32_t>(_starter->RewardAnimator->Views.size());
    if (_arrivedItems == 0 || _arrivedItems < std::min(views, ButtonsTournament().PendingItemsCount()))
        return;
    _arrivedItems = 0;
    if (InternetWatcher::IsInternetAvailable())
        TakeItems();
    else
        TakeItemsWhenScreenIsFree().Forget();  // nobody announces the end of a short loss
}

void TournamentButton::OnInternetStatusChanged(const InternetConnectionStatusChanged& status) {
    UpdateView();
    if (status.InternetAvailable && _starter) TakeItemsWhenScreenIsFree().Forget();
}

Engine::Task<> TournamentButton::TakeItemsWhenScreenIsFree() {
    const bool isFree = co_await Engine::Until(
        [] { return !WindowManager::Get().HasWindows() && InternetWatcher::IsInternetAvailable(); },
        LifeToken());
    if (isFree) TakeItems();
}

void TournamentButton::TakeItems() {
    TournamentController& tournament = ButtonsTournament();
    if (tournament.PendingItemsCount() <= 0) return;
    if (tournament.CanTakeItems())
        ShowProgressBar();
    else
        tournament.ProcessPendingEventItems();
}

// The bar

void TournamentButton::ShowProgressBar() {
    TweenHelper::ResetSequence(_barClosing);
    _barOpening = TweenHelper::ReplaceSequence(this, _barOpening);
    _barOpening.Append(Engine::SizeTo(Bar(), {1.06f * MaxProgressBarSize.X, MaxProgressBarSize.Y}, 0.1)
                           .SetEase(Engine::Ease::InOutSine));
    _barOpening.Join(Engine::ScaleTo(SubRewards(), *_subRewardsScale, 0.1));
    _barOpening.Append(Engine::SizeTo(Bar(), MaxProgressBarSize, 0.2));
    _barOpening.AppendCallback([] { ButtonsTournament().ProcessPendingEventItems(); });
}

void TournamentButton::OnAnimationFinished(const CascadeEventProgressSpan& span) {
    UpdateView();
    if (span.Start != span.End) HideProgressBarAfterFlow().Forget();
}

Engine::Task<> TournamentButton::HideProgressBarAfterFlow() {
    const bool isOver =
        co_await Engine::Until([this] { return !EventProgressView->IsFlowRunning(); }, LifeToken());
    if (isOver) HideProgressBar();
}

void TournamentButton::HideProgressBar() {
    _barClosing = TweenHelper::ReplaceSequence(this, _barClosing);
    _barClosing.AppendInterval(BarRestSeconds);
    _barClosing.Append(Engine::SizeTo(Bar(), {1.1f * MaxProgressBarSize.X, MaxProgressBarSize.Y}, 0.1)
                           .SetEase(Engine::Ease::InSine));
    _barClosing.Join(ScaleButton(1.1f, 0.2));
    _barClosing.AppendCallback([this] { PhaseAnimation->PlayFirstAnimation(); });
    _barClosing.Append(Engine::SizeTo(Bar(), MinProgressBarSize, 0.1));
    _barClosing.Join(ScaleButton(0.94f, 0.1)).Join(Engine::ScaleTo(SubRewards(), 0, 0.1));
    _barClosing.Append(ScaleButton(1.02f, 0.2)).Append(ScaleButton(1, 0.2, Engine::Ease::OutQuad));
}

Engine::SceneObject& TournamentButton::Bar() const {
    return EventProgressView->EventProgressAnimator->ProgressBar->Owner();
}

Engine::SceneObject& TournamentButton::SubRewards() const {
    return EventProgressView->CascadeEventSubRewardsView->Owner();
}

Engine::Tween TournamentButton::ScaleButton(float scale, double seconds, Engine::Ease ease) const {
    return Engine::ScaleTo(Button->Owner(), scale, seconds).SetEase(ease);
}

}  // namespace Rerorod
