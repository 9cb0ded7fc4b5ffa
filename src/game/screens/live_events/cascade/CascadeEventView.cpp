/*
 * Keeps the event widget in step with the active event, the connection and the player's taps. Init
 * builds the source that the inherited presenter reads, subscribes to the changes and then runs
 * InternalInit, which a newly started event runs again. Pictures decide whether the widget is
 * visible at all. Start and conclusion share one appearance sequence, so that growing and
 * shrinking replace each other.
 */
#include "game/screens/live_events/cascade/CascadeEventView.h"

#include "engine/motion/TransformTweens.h"
#include "engine/ui/Image.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/GameState.h"
#include "game/events/SceneEvents.h"
#include "game/screens/live_events/progress/CascadeEventBlockAnimator.h"
#include "game/screens/live_events/progress/CascadeEventTimer.h"
#include "game/screens/live_events/rewards/CascadeEventRewardView.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "ql/core/EventManager.h"
#include "ql/packs/ResourcePack.h"

namespace Rerorod {

DESCRIBE(CascadeEventView, "Rerorod.Common.UI.CascadeEventView") {
    type.base<FlyingRewardTarget>();
    CascadeEventProgressPresenter::DescribePresenter(type);
    type.member("Root", &CascadeEventView::Root);
    type.member("Button", &CascadeEventView::Button);
    type.member("TimerTextRoot", &CascadeEventView::TimerTextRoot);
    type.member("HeaderText", &CascadeEventView::HeaderText);
    type.member("EventTimer", &CascadeEventView::EventTimer);
    type.member("Header", &CascadeEventView::Header);
    type.member("Icon", &CascadeEventView::Icon);
    type.member("EventLetter", &CascadeEventView::EventLetter);
    type.member("InternetConnectionErrorImage", &CascadeEventView::InternetConnectionErrorImage);
}

namespace {

constexpr float WidgetAppearanceSeconds = 0.35f;

CascadeEventController& WidgetsEvent() {
    return *GameState::Instance().CascadeEventController;
}

}  // namespace

void CascadeEventView::Init() {
    FlyingRewardTarget::Init();
    // Comes before the source is replaced, so that no presentation runs across the change.
    StopPresenting();
    // These callbacks look up the controller and the title when they are called, so they follow a
    // change of event without being rebuilt.
    _source = {WidgetsEvent().ActiveEventManager(),
               [](const std::string& id) { return WidgetsEvent().GetRewardPackForEvent(id); },
               [](Progress from, Progress to) { return WidgetsEvent().TryAddRewardsAsPending(from, to); },
               [this] { return RewardTitleInfo{HeaderLocaleId(), nullptr, RewardTitleType::CascadeEvent}; }};
    _source.Manager->OnEventStarted.Subscribe(this, {this, &CascadeEventView::OnEventStarted});
    _source.Manager->OnEventConcluded.Subscribe(this, {this, &CascadeEventView::OnEventConcluded});
    QL::EventManager::Subscribe<InternetConnectionStatusChanged>(
        this, {this, &CascadeEventView::OnInternetStatusChanged});
    // Replaces earlier listeners, so a repeated Init does not make one tap act twice.
    Button->RemoveAllAndAddListener({this, &CascadeEventView::OnTap});
    InternalInit();
}

// Leaves early when the event has no pictures: the root is hidden, and the timer and the
// presentation are not started. The offline state is set before that, so it is current in either
// case.
void CascadeEventView::InternalInit() {
    ShowOffline(InternetWatcher::IsInternetMissing());
    const std::string eventId = _source.Manager->ActiveEventId();
    const auto pictures = WidgetsEvent().GetEventResources(eventId);
    ShowRoot(pictures != nullptr);
    if (!pictures) return;
    Header->Sprite = pictures->Resources.Get(CascadeEventCdnResourcesNames::MetaHeader);
    Icon->Sprite = pictures->Resources.Get(CascadeEventCdnResourcesNames::EventIcon);
    HeaderText->SetText(HeaderLocaleId());
    EventTimer->Init([](const std::string& id) { return WidgetsEvent().GetLeftEventTime(id); }, eventId);
    Present();
}

// The stage comes from the presenter and may lag behind the event while the bar fills, so the
// letter is asked for by stage. A stage that is not open shows no letter.
void CascadeEventView::ShowStage(int32_t stage) {
    CascadeEventProgressPresenter::ShowStage(stage);
    EventLetter->Owner().SetActive(IsStageOpen(stage));
    if (IsStageOpen(stage)) EventLetter->SetupText(WidgetsEvent().GetTargetLetter(stage));
}

void CascadeEventView::ShowRoot(bool isShown) {
    Root->SetActive(isShown);
    // The timer text has a root of its own and must be switched together with the main one.
    TimerTextRoot->SetActive(isShown);
}

void CascadeEventView::ShowOffline(bool isOffline) {
    InternetConnectionErrorImage->SetActive(isOffline);
    // The countdown stops working while offline, and the error image shows why.
    EventTimer->SetWorking(!isOffline);
}

std::string CascadeEventView::HeaderLocaleId() const {
    return Runtime::Format(EventTitleFormat, _source.Manager->ActiveEventViewId());
}

void CascadeEventView::OnEventStarted() {
    // Takes over from a disappearance that may still be running, whose last callback would hide
    // the root again.
    _appearance = TweenHelper::ReplaceSequence(this, _appearance);
    InternalInit();
    // Follows InternalInit, which may just have shown the root, so the growth starts from zero in
    // the same call.
    Root->Transform.LocalScale = {};
    _appearance.Append(Engine::ScaleTo(*Root, 1, WidgetAppearanceSeconds).SetEase(Engine::Ease::OutBack));
}

void CascadeEventView::OnEventConcluded(QL::CascadeEventFinishReason) {
    // Another event may already have taken over, and then the widget must stay.
    if (_source.Manager->HasActiveEvent()) return;
    _appearance = TweenHelper::ReplaceSequence(this, _appearance);
    _appearance.Append(Engine::ScaleTo(*Root, 0, WidgetAppearanceSeconds).SetEase(Engine::Ease::InBack));
    // Hidden only once the shrinking is over, or the animation would not be seen.
    _appearance.AppendCallback([this] { ShowRoot(false); });
}

void CascadeEventView::OnInternetStatusChanged(const InternetConnectionStatusChanged& status) {
    ShowOffline(!status.InternetAvailable);
}

void CascadeEventView::OnTap() {
    // Without a running event a tap does nothing, not even show the connection error.
    if (!_source.Manager->IsActiveEventRunning()) return;
    if (InternetWatcher::IsInternetMissing())
        return CommonWindowsHelper::ShowNoInternetConnectionErrorWindow();
    for (const auto& block : BlockAnimators) block->StartAnimation(false);
    // There may be no room helper, and then no window opens, though the blocks have already been
    // animated.
    if (const auto windows = WindowHelperHolder::RoomHelper()) windows->ShowCascadeEventWindow().Forget();
}

}  // namespace Rerorod
