/*
 * Runs a reward window from handing over the rewards to the end of their flight. BaseInit collects
 * the track and fills the holder with the items worth showing; ShowRewardsAnimation then brings
 * their views in, and PlayRewardsAnimation sends them off while the matching counters are on
 * screen. Both animations are built on the shared RewardsSequence, so the flight can either
 * replace the entrance or be queued behind it. The views in the holder must outlive that sequence,
 * because its last callback walks them again to hide the counters.
 */
#include "game/screens/rewards/BaseRewardWindow.h"

#include <memory>
#include <vector>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/views/AnimatedCounter.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/BaseUI.h"
#include "game/core/windows/UiManager.h"
#include "game/events/WindowEvents.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"
#include "game/screens/rewards/views/BaseRewardItemView.h"
#include "game/screens/rewards/views/RewardCountView.h"
#include "game/screens/rewards/views/RewardEffect.h"
#include "game/screens/rewards/views/RewardItemViewsHolder.h"
#include "game/screens/rewards/views/ShowRewardAnimation.h"
#include "game/screens/room/hud/MetaTopUI.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseRewardWindow, "Rerorod.Common.UI.BaseRewardWindow") {
    type.base<BaseWindow>();
    type.member("DelayBetweenFlyingRewards", &BaseRewardWindow::DelayBetweenFlyingRewards);
    type.member("DelayBetweenShowRewards", &BaseRewardWindow::DelayBetweenShowRewards);
    type.member("ShowRewardsSound", &BaseRewardWindow::ShowRewardsSound);
    type.member("StartRewardingSound", &BaseRewardWindow::StartRewardingSound);
    type.member("TapBlock", &BaseRewardWindow::TapBlock);
    type.member("GetButtonCanvasGroup", &BaseRewardWindow::GetButtonCanvasGroup);
}

Engine::Ref<RewardItemViewsHolder> BaseRewardWindow::RewardHolder() const {
    return Owner().GetComponentInChildren<RewardItemViewsHolder>(Engine::Inactive::Include);
}

/// What the player has no use for is given all the same, but not boasted of.
static bool IsWorthShowing(const RewardItem& item) {
    const GameState& state = GameState::Instance();
    if (item.RewardItemType() == RewardItemType::NoAds)
        return !state.AdvertisementController->IsEndlessNoAdsActive();
    // Types other than these two are worth showing in any case; a cascade reward is so only while
    // its event is active.
    return item.RewardItemType() != RewardItemType::CascadeEvent ||
           state.CascadeEventController->IsEventActive();
}

void BaseRewardWindow::BaseInit(RewardsTrack track) {
    if (TapBlock) TapBlock->SetActive(false);
    // Hooked up before the check for a holder, so that a window without one still gets OnShow and
    // OnHidden.
    Controller()->Shown().Then([this] { OnShow(); });
    Controller()->Hidden().Then([this] { OnHidden(); });
    const Engine::Ref<RewardItemViewsHolder> holder = RewardHolder();
    // Without a holder nothing is collected here, and the rewards stay pending.
    if (!holder) return;
    InitGetButton(true);

    RewardsController& rewards = *GameState::Instance().RewardsController;
    // The list is read before the track is collected, and the filter touches only this local copy.
    // CollectAllPendingRewards goes by the track, so an item that is filtered out is still given
    // to the player.
    std::vector<std::shared_ptr<RewardItem>> items = rewards.GetAllPendingRewards(track);
    std::erase_if(items, [](const auto& item) { return !IsWorthShowing(*item); });
    rewards.CollectAllPendingRewards(track);

    holder->Init(items);
    // An earlier flight may have left the layout switched off, and the new items need it to be
    // placed.
    SetLayoutEnabled(true);
    for (const Engine::Ref<BaseRewardItemView>& view : holder->ActiveItems) {
        view->HideGlow();
        view->Owner().Transform.LocalScale = {1, 1, 1};
        // Items with an entrance wait out of sight for it; those without one can be seen from the
        // start.
        if (const auto animation = view->GetShowRewardAnimation()) animation->Hide();
    }
}

// The sequence goes first, since its tweens and callbacks work on the views that the holder then
// resets.
void BaseRewardWindow::DeInit() {
    TweenHelper::ResetSequence(RewardsSequence);
    if (const auto holder = RewardHolder()) holder->ResetHolderItems();
}

void BaseRewardWindow::InitGetButton(bool isVisible) {
    if (!GetButtonCanvasGroup) return;
    // Alpha is set together with the active state, so a button that some fade left half visible
    // comes back whole.
    GetButtonCanvasGroup->Alpha = isVisible ? 1 : 0;
    GetButtonCanvasGroup->Owner().SetActive(isVisible);
}

void BaseRewardWindow::SetLayoutEnabled(bool enabled) const {
    if (const auto layout = RewardHolder()->Owner().GetComponent<Engine::LayoutGroup>())
        layout->SetEnabled(enabled);
}

const Engine::Sequence& BaseRewardWindow::ReplaceRewardsSequence() {
    return RewardsSequence = TweenHelper::ReplaceSequence(this, RewardsSequence);
}

// Puts one entrance after another on a new sequence by moving the insert position. With a delay of
// 0.1, three animated items start at 0, 0.1 and 0.2 seconds and may overlap.
void BaseRewardWindow::ShowRewardsAnimation(bool getButtonVisibleOnStart) {
    ReplaceRewardsSequence();
    QL::EventManager::Fire(ShowRewardsAnimationStarted{});
    RewardsSequence.AppendCallback([this] { SoundHelper::PlaySound(ShowRewardsSound); });
    float delay = 0;
    for (const Engine::Ref<BaseRewardItemView>& view : RewardHolder()->ActiveItems) {
        if (const auto canvas = view->Canvas()) canvas->SortingOrder = 100;
        const Engine::Sequence appearance = GetItemShowAnimation(view);
        // An item without an entrance of its own takes no time slot, so it leaves no gap before
        // the next one.
        if (!appearance.IsActive()) continue;
        RewardsSequence.Insert(delay, appearance);
        delay += DelayBetweenShowRewards;
    }
    // False leaves the button as it is and does not hide it; BaseInit has already made it visible.
    if (getButtonVisibleOnStart) InitGetButton(true);
}

Engine::Sequence BaseRewardWindow::GetItemShowAnimation(const Engine::Ref<BaseRewardItemView>& item) {
    const Engine::Ref<RewardCountView> count = item->ActiveCountView();
    const Engine::Ref<AnimatedCounter> counter = count ? count->AnimatedCounter() : nullptr;
    // The counter is prepared before anything plays, so that a reward of 50 counts from 0 up to
    // 50.
    if (counter) {
        counter->SetupEndCount(count->Value());
        counter->SetupStartCount(0);
    }
    const Engine::Ref<RewardEffect> effect = item->GetRewardEffect();
    const Engine::Ref<ShowRewardAnimation> animation = item->GetShowRewardAnimation();
    // With no entrance to wait for, counter and effect start at once, while the sequence is still
    // being built. RewardItemShown is not fired for such an item.
    if (!animation) {
        if (counter) counter->StartAnimation(1);
        if (effect) effect->Play();
        return {};
    }
    const Engine::Sequence appearance = animation->CreateAnimation(this);
    if (effect) {
        // Hidden now and played from the first moment of the entrance, so the effect does not run
        // ahead while the item waits for its turn.
        effect->Hide();
        appearance.InsertCallback(0, [effect] { effect->Play(); });
    }
    // The count starts only when the entrance is over. The callback holds its own references to
    // item and counter, so it does not depend on the locals of this method.
    return appearance.AppendCallback([item, counter] {
        if (counter) counter->StartAnimation(1);
        QL::EventManager::Fire(RewardItemShown{item.Get()});
    });
}

void BaseRewardWindow::PlayRewardingMusic() const {
    SoundHelper::ChangeMusicVolumeTemporary(0.15f, 2.9f);
    SoundHelper::PlaySound(StartRewardingSound);
}

void BaseRewardWindow::PlayRewardsAnimation(bool replaceSequence) {
    PlayRewardingMusic();
    // A sequence that is no longer active cannot be added to, so it is replaced even if the caller
    // wanted to keep it.
    if (replaceSequence || !RewardsSequence.IsActive()) ReplaceRewardsSequence();
    RewardsSequence.SetTimeScale(1).AppendInterval(0.6);
    // The end of what the sequence held before the pause was added. A kept entrance of 2 seconds
    // makes the duration 2.6 and the start 2; a new sequence gives 0. The pause also keeps the
    // sequence going for 0.6 seconds if no item flies.
    const double start = RewardsSequence.Duration() - 0.6;
    // An active layout group could pull the items back to their places while they fly.
    SetLayoutEnabled(false);
    ShowRewardUi();

    float delay = 0;
    for (const Engine::Ref<BaseRewardItemView>& view : RewardHolder()->ActiveItems) {
        const Engine::Sequence flight = view->GetFlyingAnimation(delay, false);
        if (!flight.IsActive()) continue;
        // Unlike the entrances, all flights go in at the same position, because the delay is
        // already part of the flight that the view returned. Adding it here as well would count it
        // twice.
        RewardsSequence.Insert(start, flight);
        delay += DelayBetweenFlyingRewards;
    }
    // Appended behind the longest flight, so the counters stay until the last item has landed.
    RewardsSequence.AppendInterval(0.1).AppendCallback([this] { HideRewardUi(); });
    if (TapBlock) TapBlock->SetActive(true);
}

void BaseRewardWindow::ShowRewardUi() const {
    const auto ui = GameState::TryGetManager<UiManager>();
    if (!ui) return;
    UiExtensions::Show(ui->GetUi<MetaTopUI>());
    for (const Engine::Ref<BaseRewardItemView>& view : RewardHolder()->ActiveItems) {
        const RewardItemInfo& info = *view->RewardItemInfo;
        for (const Engine::Ref<BaseUI>& target : ui->GetUiForReward(info)) {
            target->Show();
            // The counters are there only to receive rewards, so they must not react to taps
            // meanwhile.
            target->SetInteractable(false);
            // Not each target counts. Those that do are told type and amount once for each item,
            // so two items with the same target make two calls.
            if (auto* counter = dynamic_cast<IRewardCounterUi*>(target.Get()))
                counter->SetupCounterAnimation(info.Type, info.Value);
        }
    }
}

// Finds the targets again from the same views instead of remembering them, so the holder must
// still have its items when this runs.
void BaseRewardWindow::HideRewardUi() const {
    const auto ui = GameState::TryGetManager<UiManager>();
    if (!ui) return;
    UiExtensions::Hide(ui->GetUi<MetaTopUI>());
    for (const Engine::Ref<BaseRewardItemView>& view : RewardHolder()->ActiveItems)
        UiExtensions::Hide(ui->GetUiForReward(*view->RewardItemInfo));
}

}  // namespace Rerorod
