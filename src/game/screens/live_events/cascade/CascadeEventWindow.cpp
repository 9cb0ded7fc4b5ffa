/*
 * Fills the event window and refills it when a different event becomes active while it is open.
 * Setup remembers the event's id, then prepares the pictures, the grand prize, the texts, the
 * progress and the timer, and stops at the first of the two requirements that is not met. OnFrame
 * compares the stored id with the active one and calls Setup again when they differ. Setup must
 * therefore be fit to run more than once on the same window.
 */
#include "game/screens/live_events/cascade/CascadeEventWindow.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Slider.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/text/SpriteAssetUtils.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/GameState.h"
#include "game/screens/live_events/EventItemIconView.h"
#include "game/screens/live_events/cascade/CascadeEventView.h"
#include "game/screens/live_events/progress/CascadeEventTimer.h"
#include "game/screens/live_events/rewards/CascadeEventRewardTemplate.h"
#include "game/screens/live_events/rewards/CascadeEventRewardView.h"
#include "ql/log/Log.h"
#include "ql/packs/ResourcePack.h"

namespace Rerorod {

DESCRIBE(CascadeEventWindow, "Rerorod.Windows.CascadeEventWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("Picture", &CascadeEventWindow::Picture);
    type.member("EventItemIconView", &CascadeEventWindow::EventItemIconView);
    type.member("EventHeaderText", &CascadeEventWindow::EventHeaderText);
    type.member("DescriptionText", &CascadeEventWindow::DescriptionText);
    type.member("DescriptionLocaleText", &CascadeEventWindow::DescriptionLocaleText);
    type.member("ProgressBar", &CascadeEventWindow::ProgressBar);
    type.member("ProgressText", &CascadeEventWindow::ProgressText);
    type.member("ProgressBarRewardView", &CascadeEventWindow::ProgressBarRewardView);
    type.member("RewardHeaderText", &CascadeEventWindow::RewardHeaderText);
    type.member("RewardBlock", &CascadeEventWindow::RewardBlock);
    type.member("Timer", &CascadeEventWindow::Timer);
    type.member("PlayButton", &CascadeEventWindow::PlayButton);
}

namespace {

CascadeEventController& WindowsEvent() {
    return *GameState::Instance().CascadeEventController;
}

/// Null, and logged, when there is none.
const RewardPackInfo* RequireRewardPack(const std::string& rewardId) {
    // Used for both the grand prize and the current stage's reward, so either one leaves a log
    // entry when it is missing.
    const RewardPackInfo* pack = WindowsEvent().GetRewardPackForEvent(rewardId);
    if (!pack)
        QL::Log::TraceError(RerorodLogTag::Window,
                            "Can't show base event window. Reward name " + rewardId + ". Reward is null");
    return pack;
}

}  // namespace

void CascadeEventWindow::Setup() {
    const auto manager = WindowsEvent().ActiveEventManager();
    // Stored before the checks that can return early. Otherwise a failed setup would leave the old
    // id, and OnFrame would try again, and log again, at each frame.
    _eventId = manager->ActiveEventId();
    // Counted before the checks, so a setup that stops early counts as a show, and so does a
    // refill from OnFrame.
    WindowsEvent().CountEventWindowShow();
    Controller()->CanBeSuspended = false;
    // Wired before the early returns, so that the player can close the window even when its
    // content could not be prepared. Replacing the listeners keeps a second Setup from adding
    // another.
    PlayButton->RemoveAllAndAddListener({this, &CascadeEventWindow::OnPlayButtonClicked});
    if (!SetupSprites()) return;
    // The grand prize is the reward of the last stage, whichever stage the player has reached.
    const RewardPackInfo* grandPrize = RequireRewardPack(manager->GetRewardId(manager->MaxStageIndex()));
    if (!grandPrize) return;

    EventHeaderText->SetText(
        Runtime::Format(CascadeEventView::EventTitleFormat, manager->ActiveEventViewId()));
    DescriptionLocaleText->SetTextFormat(DescriptionTextId, manager->RequiredItemsForCurrentStage());
    RewardHeaderText->SetText(GrandPrizeHeaderId);
    RewardBlock->Init(*grandPrize);
    SetupProgress();
    Timer->Init([](const std::string& id) { return WindowsEvent().GetLeftEventTime(id); },
                manager->ActiveEventId());
}

// False tells Setup to leave the texts, the progress and the timer alone. A missing background
// also ends it, before the icon and the description's sprites are touched.
bool CascadeEventWindow::SetupSprites() {
    const std::string eventId = WindowsEvent().ActiveEventManager()->ActiveEventId();
    const auto pictures = WindowsEvent().GetEventResources(eventId);
    if (!pictures) {
        QL::Log::TraceError(RerorodLogTag::Window, "Can't show cascade event window for event id " + eventId +
                                                       " because resources are not available");
        return false;
    }
    Picture->Sprite = pictures->Resources.Get(CascadeEventCdnResourcesNames::WindowBackground);
    if (!Picture->Sprite) return false;
    EventItemIconView->SetupEventItemSprite(true);
    // Gives the description its own sprite set with this event's icon. This happens before Setup
    // writes the text that may refer to it.
    DescriptionText->Sprites = SpriteAssetUtils::CreateUpdatedSpriteAsset(
        pictures->Resources.Get(CascadeEventCdnResourcesNames::EventIcon));
    return true;
}

void CascadeEventWindow::SetupProgress() {
    const auto manager = WindowsEvent().ActiveEventManager();
    const int32_t required = manager->RequiredItemsForCurrentStage();
    const bool isCompleted = manager->IsActiveEventCompleted();
    // A completed event shows the full amount whatever the manager's count says, so with 20
    // required it reads 20 of 20.
    const int32_t items = isCompleted ? required : manager->CurrentItemsCount();
    ProgressText->SetTextFormat(CascadeEventProgressAnimator::InProgressTextId, items, required);
    // The casts keep the fraction: 3 of 20 gives 0.15, where whole numbers would give 0. A
    // requirement of zero shows a full bar and avoids the division.
    ProgressBar->SetValue(required > 0 ? static_cast<float>(items) / static_cast<float>(required) : 1);
    // A completed event takes the finished look and skips the reward lookup, which would log an
    // error if it found no pack.
    if (isCompleted)
        ProgressBarRewardView->SetupCompletedReward();
    else
        ProgressBarRewardView->SetupReward(RequireRewardPack(manager->ActiveEventCurrentStageRewardId()));
}

void CascadeEventWindow::OnFrame() {
    // Checked at each frame, because the event can end while the window is open.
    Timer->Owner().SetActive(WindowsEvent().ActiveEventManager()->HasActiveEvent());
    // With no active event the last content stays on show. Only an active event with another id
    // leads to a refill.
    if (WindowsEvent().IsEventActive() && WindowsEvent().ActiveEventManager()->ActiveEventId() != _eventId)
        Setup();
}

void CascadeEventWindow::OnPlayButtonClicked() {
    // Hiding the window is all that happens here; no level is started.
    Controller()->Hide();
}

}  // namespace Rerorod
