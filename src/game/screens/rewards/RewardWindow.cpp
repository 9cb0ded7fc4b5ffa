/*
 * Presents rewards: the title fades in, the items rise into the places the layout gave them, and
 * collecting makes them shrink away before the window hides. Init lays the items out, records
 * their places and puts them in a faded, lowered starting state, from which the show animation
 * brings them back. The show and idle animations both read the recorded places, so an item without
 * one does not move. The show and hide flows share one cancellation source, so starting either
 * ends the other. DeInit stops the flows and loops, and takes the sparkles back from the items for
 * later use.
 */
#include "game/screens/rewards/RewardWindow.h"

#include <algorithm>
#include <utility>

#include "engine/graphics/Sprite.h"
#include "engine/motion/Ease.h"
#include "engine/motion/FadeTweens.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/tasks/Promise.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "game/core/windows/HideWhenOnTop.h"
#include "game/events/WindowEvents.h"
#include "game/screens/rewards/views/BaseRewardItemView.h"
#include "game/screens/rewards/views/CustomRewardItemView.h"
#include "game/screens/rewards/views/RewardCountView.h"
#include "game/screens/rewards/views/RewardItemView.h"
#include "game/screens/rewards/views/RewardItemViewsHolder.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

using Engine::Ease;

DESCRIBE_ENUM(RewardTitleType, "Rerorod.Common.UI.RewardTitleType", Default, CascadeEvent, Tournament)

DESCRIBE(RewardWindowTitle, "Rerorod.Common.UI.RewardWindowTitle") {
    type.base<Engine::Component>();
    type.member("TitleType", &RewardWindowTitle::TitleType);
    type.member("Title", &RewardWindowTitle::Title);
    type.member("TitleBack", &RewardWindowTitle::TitleBack);
}

DESCRIBE(RewardWindow::RewardImageTransformModification,
         "Rerorod.Common.UI.RewardImageTransformModification") {
    using Modification = RewardWindow::RewardImageTransformModification;
    type.member("RewardItemType", &Modification::RewardItemType);
    type.member("BoosterType", &Modification::BoosterType);
    type.member("Scale", &Modification::Scale);
    type.member("LocalPosition", &Modification::LocalPosition);
}

// Only the settings are described. The recorded places, the tweens and the sparkles are left out,
// as they are built anew while the window runs.
DESCRIBE(RewardWindow, "Rerorod.Common.UI.RewardWindow") {
    type.base<BaseRewardWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("CollectRewardButton", &RewardWindow::CollectRewardButton);
    type.member("MomentRewardsAppear", &RewardWindow::MomentRewardsAppear);
    type.member("RewardsAppearShift", &RewardWindow::RewardsAppearShift);
    type.member("RewardHolderLayoutGroup", &RewardWindow::RewardHolderLayoutGroup);
    type.member("RewardItemParticleFab", &RewardWindow::RewardItemParticleFab);
    type.member("RewardItemParticleScale", &RewardWindow::RewardItemParticleScale);
    type.member("RewardItemParticleLocalPosition", &RewardWindow::RewardItemParticleLocalPosition);
    type.member("Titles", &RewardWindow::Titles);
    type.member("StartShowTitleDelay", &RewardWindow::StartShowTitleDelay);
    type.member("RewardImageModifications", &RewardWindow::RewardImageModifications);
}

void RewardWindowTitle::Setup(const RewardTitleInfo& titleInfo) {
    Owner().SetActive(TitleType == titleInfo.TitleType);
    // The active state of the owner doubles as the mark of the chosen title, which ActiveTitle
    // looks for later. A title of another type stops here and keeps its old text.
    if (!IsActive()) return;
    Title->Value = GameState::Instance().LocaleController->Translate(titleInfo.TextId);
    SetupBack(titleInfo.Background);
}

void RewardWindowTitle::SetupBack(const Engine::Asset<Engine::Sprite>& background) {
    if (!TitleBack) return;
    TitleBack->Sprite = background;
    // Deinit comes through here with null, which lets go of the sprite and turns the image off.
    TitleBack->SetEnabled(background != nullptr);
}

bool RewardWindowTitle::IsActive() const {
    return Owner().IsActive();
}

/// What fades in when an item appears.
static std::vector<Engine::Ref<Engine::Graphic>> FadingPartsOf(const BaseRewardItemView& view) {
    // PrepareRewards sets the alpha of these parts to 0 and CreateShowRewardAnimation fades them
    // to 1. A graphic missing from this list keeps its own alpha throughout.
    std::vector<Engine::Ref<Engine::Graphic>> parts;
    if (const auto* plain = dynamic_cast<const RewardItemView*>(&view)) {
        parts.emplace_back(plain->RewardImage);
        if (plain->RewardBack) parts.emplace_back(plain->RewardBack);
    }
    // The coins replace whatever was gathered above rather than being added to it. The count's
    // graphics are appended afterwards, so they stay in the list for either kind of view.
    if (const auto* pile = dynamic_cast<const CurrencyRewardItemView*>(&view))
        parts.assign(pile->Coins.begin(), pile->Coins.end());
    const Engine::Ref<RewardCountView> count = view.ActiveCountView();
    if (count) {
        // The amount, and the sign of what is endless.
        for (const auto& part : count->Owner().GetComponentsInChildren<Engine::Graphic>())
            parts.push_back(part);
    }
    return parts;
}

void RewardWindow::Init(const RewardTitleInfo& titleInfo) {
    for (const Engine::Ref<RewardWindowTitle>& title : Titles) title->Setup(titleInfo);
    // A listener from an earlier showing must not react while the items are still coming in. The
    // new one is attached at the end of the sequence in ShowRewardsAnimation.
    CollectRewardButton->RemoveAllListeners();
    InitGetButton(false);  // until it answers
    // This object is the template that ShowSparkle makes instances of. Only the instances are
    // switched on.
    RewardItemParticleFab->Owner().SetActive(false);
    PrepareRewards();
    // These are the same values that the hide animation uses, scale 0.8 and alpha 0.
    // PlayShowRewardsAnimation later brings the title up from them.
    if (const Engine::Ref<RewardWindowTitle> title = ActiveTitle())
        TweenHelper::ResetSequence(AnimateTitle(*title, 0, 0.8f, 0));
}

void RewardWindow::PrepareRewards() {
    // The idle loops write item positions, so they have to end before the layout is rebuilt and
    // the positions are read.
    StopIdleAnimations();
    ReplaceRewardsSequence();
    Show();  // nothing is laid out while it is hidden
    RewardHolderLayoutGroup->SetEnabled(true);
    Engine::Layout::RebuildNow(&RewardHolderLayoutGroup->Owner());
    // The group is on for just one rebuild. If it stayed on, a later layout pass could pull the
    // items back to their slots while tweens move them.
    RewardHolderLayoutGroup->SetEnabled(false);

    std::vector<Engine::Ref<BaseRewardItemView>>& views = RewardHolder()->ActiveItems;
    // This sorts the holder's own list, not a copy, so the later walk in PlayHideWindowAnimation
    // also follows the sibling order.
    std::ranges::sort(views, {}, [](const auto& view) { return view->Owner().SiblingIndex(); });
    _rewardLocalPositions.Clear();
    for (const Engine::Ref<BaseRewardItemView>& view : views) {
        Engine::Transform& transform = view->Owner().Transform;
        // The place must be stored before the shift below. With the default shift of 64, an item
        // laid out at Y = 0 is stored as 0, starts at -64 and is later moved back up to 0.
        _rewardLocalPositions.Set(view.Get(), transform.GetLocalPosition());
        transform.LocalScale = {0.2f, 0.2f, 0.2f};
        transform.AnchoredPosition.Y -= RewardsAppearShift;
        for (const Engine::Ref<Engine::Graphic>& part : FadingPartsOf(*view)) part->Color.A = 0;

        const auto* plain = dynamic_cast<const RewardItemView*>(view.Get());
        if (!plain) continue;
        const RewardImageTransformModification* found = GetImageTransformModification(*view);
        // Without a matching entry the default values are still written, so an adjustment left on
        // the picture by another reward is undone.
        const RewardImageTransformModification change = found ? *found : RewardImageTransformModification();
        Engine::Transform& image = plain->RewardImage->Owner().Transform;
        image.LocalScale = {change.Scale, change.Scale, change.Scale};
        image.SetLocalPosition(change.LocalPosition);
    }
}

// The first fitting entry wins, so the order of the list matters when several fit. The result
// points into RewardImageModifications and is valid only while that vector stays unchanged;
// PrepareRewards copies the entry at once.
const RewardWindow::RewardImageTransformModification* RewardWindow::GetImageTransformModification(
    const BaseRewardItemView& view) const {
    if (!view.RewardItemInfo) return nullptr;
    const RewardItem item(view.RewardItemInfo);
    for (const RewardImageTransformModification& change : RewardImageModifications) {
        // For a booster the entry's kind has to be either of the two booster kinds, not the same
        // one. An entry for Booster therefore also serves an EndlessBooster with the same
        // BoosterType.
        const bool fits = IsBooster(item.RewardItemType())
                              ? change.IsActiveBoosterType() && change.BoosterType == item.BoosterType
                              : change.RewardItemType == item.RewardItemType();
        if (fits) return &change;
    }
    return nullptr;
}

// Relies on Setup having run, since it goes by the active state alone. It gives null when no title
// has the requested type, and the callers then go on without a title animation.
Engine::Ref<RewardWindowTitle> RewardWindow::ActiveTitle() const {
    const auto found = std::ranges::find_if(Titles, [](const auto& title) { return title->IsActive(); });
    return found != Titles.end() ? *found : nullptr;
}

const Engine::Sequence& RewardWindow::AnimateTitle(RewardWindowTitle& title, float delay, float scale,
                                                   float alpha) {
    // The former title animation is replaced, so a hide that starts early does not compete with a
    // show for the same scale and alpha. The member is returned so that a caller can append
    // further steps.
    _titleAnimation = TweenHelper::ReplaceSequence(this, _titleAnimation);
    _titleAnimation.Insert(delay, ScaleTo(title.Owner(), scale, 0.2).SetEase(Ease::InOutSine))
        .Join(FadeTo(*title.Title, alpha, 0.2).SetEase(Ease::InOutSine));
    if (title.TitleBack) _titleAnimation.Join(FadeTo(*title.TitleBack, alpha, 0.2).SetEase(Ease::InOutSine));
    return _titleAnimation;
}

Engine::CancellationToken RewardWindow::BeginFlow() {
    // Cancelling ends whatever still waits on the old token. The new source is linked to the
    // LifeToken too, so a flow does not depend on DeInit alone to be stopped.
    _flow.Cancel();
    _flow = Engine::CancellationSource({LifeToken()});
    return _flow.Token();
}

Engine::Task<> RewardWindow::PlayShowRewardsAnimation() {
    const Engine::CancellationToken token = BeginFlow();
    // With the default delay the title grows to 1.06 between 0.2 and 0.4 seconds and settles at 1
    // by 0.7. Nothing waits for it: the delay of the items below runs from the same moment, so
    // they start at 0.23 by default.
    if (const Engine::Ref<RewardWindowTitle> title = ActiveTitle())
        AnimateTitle(*title, StartShowTitleDelay, 1.06f, 1)
            .Append(ScaleTo(title->Owner(), 1, 0.3).SetEase(Ease::OutSine));
    const bool isTime = co_await Engine::Seconds(MomentRewardsAppear, token);
    // If DeInit cancels the token during the wait, the items are not started.
    if (isTime) ShowRewardsAnimation(false);
}

void RewardWindow::ShowRewardsAnimation(bool getButtonVisibleOnStart) {
    StopIdleAnimations();
    BaseRewardWindow::ShowRewardsAnimation(getButtonVisibleOnStart);
    // Appended after the base call, so that it runs behind the steps the base has put into the
    // sequence. Until then a click on the button does nothing.
    RewardsSequence.AppendCallback([this] {
        CollectRewardButton->RemoveAllAndAddListener({this, &RewardWindow::OnCollect}, true);
        // The button's group may be missing, or it may already be visible because the caller asked
        // for that from the start. Neither case needs the fade.
        if (!GetButtonCanvasGroup || GetButtonCanvasGroup->Owner().IsActive()) return;
        GetButtonCanvasGroup->Owner().SetActive(true);
        FadeTo(*GetButtonCanvasGroup, 1, 0.2);
    });
}

Engine::Sequence RewardWindow::GetItemShowAnimation(const Engine::Ref<BaseRewardItemView>& item) {
    // The idle loop is created only once the item has arrived, because both animations write its
    // position. If no place was recorded, the sequence before this callback is empty, but the
    // event is still fired.
    return CreateShowRewardAnimation(item).AppendCallback([this, item] {
        _idleRewardAnimations.push_back(CreateIdleRewardAnimation(*item));
        QL::EventManager::Fire(RewardItemShown{item.Get()});
    });
}

Engine::Sequence RewardWindow::CreateShowRewardAnimation(const Engine::Ref<BaseRewardItemView>& item) {
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this);
    const Engine::Vector2* place = _rewardLocalPositions.Find(item.Get());
    if (!place) {
        QL::Log::TraceError(RerorodLogTag::Ui,
                            "RewardWindow.CreateShowRewardAnimation: local position is not found");
        return sequence;
    }
    // The joined tweens start together with the move. The item reaches full size and opacity after
    // 0.1 seconds and goes on rising until 0.5.
    sequence.AppendCallback([this, item] { ShowSparkle(*item); })
        .Append(MoveTo(item->Owner(), *place, 0.5, Engine::Space::Local).SetEase(Ease::OutCubic))
        .Join(ScaleTo(item->Owner(), 1, 0.1).SetEase(Ease::InOutSine));
    for (const Engine::Ref<Engine::Graphic>& part : FadingPartsOf(*item))
        sequence.Join(FadeTo(*part, 1, 0.1).SetEase(Ease::InOutSine));
    return sequence;
}

Engine::Sequence RewardWindow::CreateIdleRewardAnimation(const BaseRewardItemView& item) {
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this);
    const Engine::Vector2* place = _rewardLocalPositions.Find(&item);
    if (!place) {
        QL::Log::TraceError(RerorodLogTag::Ui,
                            "RewardWindow.CreateIdleRewardAnimation: local position is not found");
        return sequence;
    }
    const auto floatTo = [&](float y) {
        return MoveTo(item.Owner(), Engine::Coordinate::Y, y, 1, Engine::Space::Local);
    };
    // An item placed at Y = 50 sinks to 40 in one second and returns to 50 in the next. The loop
    // has no end of its own and runs until StopIdleAnimations kills it.
    return sequence.Append(floatTo(place->Y - 10).SetEase(Ease::InOutSine))
        .Append(floatTo(place->Y))
        .SetLoops(-1);
}

void RewardWindow::StopIdleAnimations() {
    // The member is emptied before the first Kill, so the loop walks a list that nothing else can
    // change.
    for (const Engine::Sequence& animation : std::exchange(_idleRewardAnimations, {})) animation.Kill();
}

void RewardWindow::ShowSparkle(const BaseRewardItemView& item) {
    // Sparkles are children of the items and can be destroyed along with them. Such entries must
    // go first, because the search below dereferences each one.
    std::erase_if(_rewardItemParticles, [](const auto& sparkle) { return !sparkle; });
    const auto free = std::ranges::find_if(_rewardItemParticles,
                                           [](const auto& sparkle) { return !sparkle->Owner().IsActive(); });
    const Engine::Ref<Engine::ParticleSystem> sparkle =
        free != _rewardItemParticles.end()
            ? *free
            : _rewardItemParticles.emplace_back(CreateInstance(RewardItemParticleFab, &item.Owner()));

    Engine::SceneObject& object = sparkle->Owner();
    object.SetParent(&item.Owner(), Engine::Placement::KeepLocal);
    // A reused sparkle may come from another item, so size and place are set again after each
    // change of parent.
    object.Transform.LocalScale = Engine::Vector3(1, 1, 1) * RewardItemParticleScale;
    object.Transform.SetLocalPosition(RewardItemParticleLocalPosition);
    object.SetActive(true);
    sparkle->Play();
}

Engine::Task<> RewardWindow::PlayHideWindowAnimation() {
    PlayRewardingMusic();
    if (const Engine::Ref<RewardWindowTitle> title = ActiveTitle()) AnimateTitle(*title, 0, 0.8f, 0);
    const Engine::CancellationToken token = BeginFlow();

    ReplaceRewardsSequence();
    float delay = 0;
    for (const Engine::Ref<BaseRewardItemView>& view : RewardHolder()->ActiveItems) {
        // Each item swells to 1.1 and then shrinks to nothing, 0.3 seconds in all. With a step of
        // 0.1, the third item would start at 0.2 and be gone at 0.5. Only the scale is changed, so
        // the idle loops, which only move, can run alongside.
        RewardsSequence.Insert(delay, ScaleTo(view->Owner(), 1.1f, 0.1).SetEase(Ease::InOutSine))
            .Insert(delay + 0.1, ScaleTo(view->Owner(), 0, 0.2).SetEase(Ease::InOutSine));
        delay += DelayBetweenShowRewards;
    }
    const Engine::Promise<bool> gone = RewardsSequence.Completion(token);
    co_await gone;
    // The wait can also end through cancellation, for instance by DeInit. This flow must then
    // leave the window alone, as it may already be in use for other rewards.
    if (!token.IsCancelled()) HideWhenOnTop(Controller());
}

void RewardWindow::DeInit() {
    // Comes first, so that a waiting show or hide flow does not carry on with a window that is
    // being taken down.
    _flow.Cancel();
    BaseRewardWindow::DeInit();
    TweenHelper::ResetSequence(_titleAnimation);
    for (const Engine::Ref<RewardWindowTitle>& title : Titles) title->Deinit();
    StopIdleAnimations();
    // The keys are plain pointers to views, so they must not be kept after the views are given up.
    _rewardLocalPositions.Clear();
    for (const Engine::Ref<Engine::ParticleSystem>& sparkle : _rewardItemParticles) {
        if (!sparkle) continue;
        // Being inactive marks the sparkle as free for ShowSparkle. Moving it next to the template
        // keeps it from being destroyed with the item it was attached to.
        sparkle->Owner().SetActive(false);
        sparkle->Owner().SetParent(RewardItemParticleFab->Owner().Parent(), Engine::Placement::KeepLocal);
    }
}

}  // namespace Rerorod
