/*
 * Turns the value of the patience bar into the fill of one heart and animates that heart. Init
 * assigns the stretch of the bar and the owning slider, which UpdateHeartState and the event burst
 * rely on. The animations share one sequence, so starting one replaces whichever was running.
 * During a refill a flag holds the fill still, and the same sequence lifts it again.
 */
#include "game/kitchen/orders/OrderHeart.h"

#include <algorithm>

#include "engine/motion/TransformTweens.h"
#include "engine/ui/widgets/Slider.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/kitchen/orders/OrderSlider.h"
#include "game/kitchen/views/ObjectScaleAnimation.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(OrderHeart, "Rerorod.Kitchen.Visitor.VisitorOrder.OrderHeart") {
    type.base<Engine::Component>();
    type.member("HeartRectTransform", &OrderHeart::HeartRectTransform);
    type.member("HeartSlider", &OrderHeart::HeartSlider);
    type.member("HeartAnimation", &OrderHeart::HeartAnimation);
    type.member("TastyTimeAnimation", &OrderHeart::TastyTimeAnimation);
    type.member("HeartsDisappearanceAnimationGlow", &OrderHeart::HeartsDisappearanceAnimationGlow);
    type.member("HeartsDisappearanceAnimation", &OrderHeart::HeartsDisappearanceAnimation);
    type.member("HeartsDisappearanceColor", &OrderHeart::HeartsDisappearanceColor);
    type.member("ScaleFactor", &OrderHeart::ScaleFactor);
    type.member("DisappearanceAnimationTimeScale", &OrderHeart::DisappearanceAnimationTimeScale);
    type.member("ScaleDuration", &OrderHeart::ScaleDuration);
    type.member("DelayBetweenHearts", &OrderHeart::DelayBetweenHearts);
    type.member("DisappearanceTime", &OrderHeart::DisappearanceTime);
}

void OrderHeart::Init(float maxValue, float minValue, OrderSlider& orderSlider) {
    _maxValue = maxValue;
    _minValue = minValue;
    _orderSlider = &orderSlider;
}

// Maps the stretch to 0..1: for a heart from 1 to 0.75, a value of 0.9 gives 0.15 / 0.25 = 0.6.
// Values outside are clamped, and a stretch of zero, as before Init, counts as empty instead of
// dividing by zero.
void OrderHeart::UpdateHeartState(float currentValue) {
    if (_isTimerPaused) return;
    const float stretch = _maxValue - _minValue;
    HeartSlider->SetValue(stretch == 0 ? 0 : std::clamp((currentValue - _minValue) / stretch, 0.0f, 1.0f));
}

bool OrderHeart::IsHeartActive() const {
    return HeartSlider->GetValue() > 0;
}

void OrderHeart::Reset() {
    TweenHelper::ResetSequence(_sequence);
    // The callback that lifts the pause belongs to the sequence just reset, so the flag has to be
    // cleared by hand.
    _isTimerPaused = false;
    HeartSlider->SetValue(1);
    if (TastyTimeAnimation) TastyTimeAnimation->Hide();
    HeartAnimation->ResetSpriteHeart();
}

void OrderHeart::AnimateAppearance(float delay) {
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    // Collapsed right away, so that the heart does not show at full size while its delay runs.
    HeartRectTransform->Transform.LocalScale = {};
    _sequence.Append(Engine::ScaleTo(*HeartRectTransform, 1, 0.3))
        .SetEase(Engine::Ease::InOutQuad)
        .SetDelay(delay);
}

void OrderHeart::AnimateDisappearance() {
    Engine::SceneObject& icon = HeartAnimation->Owner();
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    if (OrderSlider::IsEventActive() && IsHeartActive()) {
        _sequence.Append(Engine::ScaleTo(icon, ScaleFactor, ScaleDuration).SetEase(Engine::Ease::InOutSine))
            .AppendCallback([this] { PlayBurst(); })
            .AppendInterval(ScaleDuration)
            .AppendCallback([this] { _orderSlider->AnimateEventItem(Owner().Transform.GetPosition()); });
    }
    _sequence.Append(Engine::ScaleTo(icon, 0, DisappearanceTime)).AppendInterval(DelayBetweenHearts);
}

void OrderHeart::PlayBurst() {
    if (HeartsDisappearanceAnimationGlow)
        HeartsDisappearanceAnimationGlow->Animation()->Color = HeartsDisappearanceColor;
    for (const auto& part : {HeartsDisappearanceAnimationGlow, HeartsDisappearanceAnimation}) {
        if (!part) continue;
        part->SetupTimeScale(DisappearanceAnimationTimeScale);
        part->PlayFirstAnimation();
    }
}

void OrderHeart::AnimateTastyTime(float delay) {
    _isTimerPaused = true;
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    _sequence.InsertCallback(delay, [this] {
        if (!TastyTimeAnimation) return;
        TastyTimeAnimation->Show();
        TastyTimeAnimation->PlayFirstAnimation();
    });
    // Until this point UpdateHeartState returns early, so the bar cannot overwrite the fill during
    // the effect.
    _sequence.InsertCallback(delay + 0.12, [this] {
        HeartSlider->SetValue(1);
        _isTimerPaused = false;
    });
}

}  // namespace Rerorod
