/*
 * Turns the events of a combo into the life of a flame and pays out at the end. Each
 * ComboStepChanged reaches two handlers: OnComboChanged moves the flame and the words,
 * OnItemsEarned keeps the totals and sends them off at step -1. Both work on _flameBehaviour, the
 * sequence that holds the burning, the collapse and the flight of the rewards in turn. The bounce
 * has a sequence of its own, _flameScale, so that it can restart without touching the other.
 */
#include "game/screens/level/hud/combo/ComboView.h"

#include <utility>

#include "engine/motion/Ease.h"
#include "engine/motion/SkeletonData.h"
#include "engine/motion/SkeletonGraphic.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/events/KitchenEvents.h"
#include "game/events/LevelEvents.h"
#include "game/events/SceneEvents.h"
#include "game/screens/level/hud/combo/ComboBlock.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ComboView, "Rerorod.Kitchen.UI.ComboView") {
    type.base<BaseUI>();
    type.member("ComboBlockView", &ComboView::ComboBlockView);
    type.member("FlameAnimation", &ComboView::FlameAnimation);
    type.member("FlameContainer", &ComboView::FlameContainer);
    type.member("ComboSplashEffect", &ComboView::ComboSplashEffect);
    type.member("MegaComboSplashEffect", &ComboView::MegaComboSplashEffect);
    type.member("ComboDisappearanceGlow", &ComboView::ComboDisappearanceGlow);
    type.member("ComboDisappearanceSparks", &ComboView::ComboDisappearanceSparks);
    type.member("EventItemsAnimator", &ComboView::EventItemsAnimator);
    type.member("ComboBlockDisappearanceScaleIn", &ComboView::ComboBlockDisappearanceScaleIn);
    type.member("ComboBlockDisappearanceScaleInDuration", &ComboView::ComboBlockDisappearanceScaleInDuration);
    type.member("ComboBlockDisappearanceScaleOutDuration",
                &ComboView::ComboBlockDisappearanceScaleOutDuration);
    type.member("FlameRegularComboScale", &ComboView::FlameRegularComboScale);
    type.member("FlameMegaComboScale", &ComboView::FlameMegaComboScale);
    type.member("FlameAppearanceScaleIn", &ComboView::FlameAppearanceScaleIn);
    type.member("FlameAppearanceDuration", &ComboView::FlameAppearanceDuration);
    type.member("FlameBounce", &ComboView::FlameBounce);
    type.member("FlameInAnimationName", &ComboView::FlameInAnimationName);
    type.member("SplashAnimationName", &ComboView::SplashAnimationName);
    type.member("IsKestrimMode", &ComboView::IsKestrimMode);
    type.member("NormalFlameDecreaseAnimationName", &ComboView::NormalFlameDecreaseAnimationName);
    type.member("KestrimFlameDecreaseAnimationName", &ComboView::KestrimFlameDecreaseAnimationName);
    type.member("NormalFlameSkinName", &ComboView::NormalFlameSkinName);
    type.member("KestrimFlameSkinName", &ComboView::KestrimFlameSkinName);
    type.member("NormalSplashColor", &ComboView::NormalSplashColor);
    type.member("KestrimSplashColor", &ComboView::KestrimSplashColor);
}

void ComboView::Init() {
    BaseUI::Init();
    QL::EventManager::Subscribe<LevelFinished>(this, {this, &ComboView::OnLevelFinished});
    // The collapse has to be built before the rewards are appended to it, which rests on these two
    // handlers being called in this order. The other way round, the rewards would join the
    // sequence that the collapse then replaces.
    QL::EventManager::Subscribe<ComboStepChanged>(this, {this, &ComboView::OnComboChanged});
    QL::EventManager::Subscribe<ComboStepChanged>(this, {this, &ComboView::OnItemsEarned});
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &ComboView::OnGamePause});
    InitFlame();
    ComboBlockView->Init();
    EventItemsAnimator->GetComponent<IComboRewardFlight>()->Init();
}

void ComboView::InitFlame() {
    FlameAnimation->SetupSkin(IsKestrimMode ? KestrimFlameSkinName : NormalFlameSkinName);
    FlameAnimation->Owner().Transform.LocalScale = {};
    // The length is looked up once and later sets the speed of the burning. An animation that is
    // not found counts as 0.
    const auto* burnDown = FlameAnimation->Animation()->Data->FindAnimation(BurnDownName());
    _burnDownDuration = burnDown ? burnDown->Length : 0;
    ComboSplashEffect->Animation()->Color = IsKestrimMode ? KestrimSplashColor : NormalSplashColor;
}

const std::string& ComboView::BurnDownName() const {
    return IsKestrimMode ? KestrimFlameDecreaseAnimationName : NormalFlameDecreaseAnimationName;
}

void ComboView::OnComboChanged(const ComboStepChanged& event) {
    // Step 0 can earn money too, though it shows no flame. Such a short combo still has rewards
    // pending when it ends.
    if (event.Money > 0) _areRewardsPending = true;
    // The flag is cleared as it is read, so the flame collapses once, and only if a step above 0
    // had lit it.
    if (event.Step == -1 && std::exchange(_isAnimationActive, false)) ToggleFlameState(false);
    if (event.Step <= 0) return;

    if (!std::exchange(_isAnimationActive, true)) ToggleFlameState(true);
    _flameScale = TweenHelper::ReplaceSequence(this, _flameScale);
    FlameBounce.AppendTo(_flameScale, FlameAnimation->Owner());
    RunFlameBehaviour();
    ComboBlockView->SetupStepText(event.Step, true);
}

void ComboView::OnItemsEarned(const ComboStepChanged& event) {
    // An event without money leaves the totals alone. If step 3 brought 30 coins and 4 items and
    // step -1 brings zeros, 30 and 4 still fly. Items are stored only together with money.
    if (event.TotalMoney > 0) {
        _money = event.TotalMoney;
        _eventItems = event.TotalScore;
    }
    // Clearing the flag here keeps a second -1 from paying again.
    if (event.Step == -1 && std::exchange(_areRewardsPending, false)) ShowRewards();
}

void ComboView::OnLevelFinished(const LevelFinished&) {
    // With nothing pending the view stays subscribed and the flame is left as it is.
    if (!_areRewardsPending) return;
    ToggleFlameState(false);
    ShowRewards();
    // The pending flag is still set here, so it is the unsubscribing that keeps a later step -1
    // from collapsing the flame and paying a second time. From now on a pause no longer holds the
    // closing sequence either.
    QL::EventManager::Unsubscribe<LevelFinished>({this, &ComboView::OnLevelFinished});
    QL::EventManager::Unsubscribe<ComboStepChanged>({this, &ComboView::OnComboChanged});
    QL::EventManager::Unsubscribe<ComboStepChanged>({this, &ComboView::OnItemsEarned});
    QL::EventManager::Unsubscribe<OnPauseChanged>({this, &ComboView::OnGamePause});
}

void ComboView::OnGamePause(const OnPauseChanged& event) {
    if (event.IsPaused)
        _flameBehaviour.Pause();
    else
        _flameBehaviour.Play();
    // The sequence merely starts the burning; the skeleton then plays by itself and needs its own
    // pause.
    FlameAnimation->SetupPause(event.IsPaused);
}

void ComboView::ToggleFlameState(bool show) {
    // With its callbacks: the rewards of the last combo may still wait at its end.
    _flameBehaviour = TweenHelper::ReplaceSequence(this, _flameBehaviour, true, true);
    Engine::SceneObject& flame = FlameAnimation->Owner();
    if (show) {
        _flameBehaviour
            .Append(Engine::ScaleTo(flame, FlameAppearanceScaleIn, FlameAppearanceDuration)
                        .SetEase(Engine::Ease::InOutQuad))
            .Append(Engine::ScaleTo(flame, 1, FlameAppearanceDuration).SetEase(Engine::Ease::OutQuad));
        return;
    }
    // The bounce must be stopped before the scale is zeroed, or it would bring the flame up again.
    _flameScale.Kill();
    flame.Transform.LocalScale = {};
    Engine::SceneObject& block = ComboBlockView->Owner();
    // The flame is gone at once, while the words swell and then fold up along X alone. The glow
    // and the sparks start when both scalings are over, after 0.32 seconds by default.
    _flameBehaviour
        .Append(Engine::ScaleTo(block, ComboBlockDisappearanceScaleIn, ComboBlockDisappearanceScaleInDuration)
                    .SetEase(Engine::Ease::InOutCubic))
        .Append(Engine::ScaleTo(block, Engine::Coordinate::X, 0, ComboBlockDisappearanceScaleOutDuration)
                    .SetEase(Engine::Ease::OutCubic))
        .AppendCallback([this] {
            ComboDisappearanceGlow->PlayAnimation(SplashAnimationName);
            ComboDisappearanceSparks->PlayAnimation(SplashAnimationName);
        });
}

void ComboView::RunFlameBehaviour() {
    constexpr float cooldown = 1, burnDownOffset = 0.5f;
    _flameBehaviour = TweenHelper::ReplaceSequence(this, _flameBehaviour);
    // OnComboChanged calls this before SetupStepText stores the new step. The mega state is
    // therefore asked for inside the callback, when it runs, and not while the sequence is built.
    _flameBehaviour.AppendCallback([this] {
        const bool isMega = ComboBlockView->IsMegaComboActive();
        // The width is set on the container because the bounce is driving the scale of the flame's
        // own object.
        FlameContainer->Transform.LocalScale.X = isMega ? FlameMegaComboScale : FlameRegularComboScale;
        ComboSplashEffect->PlayFirstAnimation();
        if (isMega) MegaComboSplashEffect->PlayFirstAnimation();
        FlameAnimation->PlayAnimation(FlameInAnimationName);
        // A burning of 1.5 counts as 2 with the offset and gets a speed of 2 - 1 / 2 = 1.5, which
        // makes it last just the cooldown of 1.
        FlameAnimation->SetupTimeScale(GetTimeScale(cooldown, _burnDownDuration + burnDownOffset));
        FlameAnimation->PlayAnimation(BurnDownName());
    });
}

// An animation longer than the cooldown is sped up, but always to less than twice its speed; a
// shorter one is slowed down. For a cooldown of 1, a duration of 4 gives 1.75 and one of 0.5 gives
// 0.5. Both formulas give 1 where the two are equal. A cooldown of 0 returns before either
// division.
float ComboView::GetTimeScale(float cooldown, float duration) {
    if (cooldown == 0) return 0;
    return cooldown < duration ? 2 - cooldown / duration : duration / cooldown;
}

void ComboView::ShowRewards() {
    // After a collapse the sequence is still active, and the rewards wait behind the splashes. A
    // combo that never lit the flame may have none, so one is made.
    if (!_flameBehaviour.IsActive()) _flameBehaviour = TweenHelper::CreateSequence(this);
    // The amounts are copied now, as the next combo may overwrite the fields before the callback
    // runs. The start position is read only when it does.
    _flameBehaviour.AppendCallback([this, money = _money, items = _eventItems] {
        const Engine::Vector3 start = EventItemsAnimator->Transform.GetPosition();
        if (FlyingItemsManager) FlyingItemsManager->Fly(start, money);
        // This flight is called even for 0 items, and unlike the coins' it has to be there.
        EventItemsAnimator->GetComponent<IComboRewardFlight>()->Fly(start, items);
    });
}

}  // namespace Rerorod
