/*
 * Counts a text from its present number to a new one while it flashes and bounces. SetValue is the
 * one place that writes both the number and its text, and the count tween calls it again and again
 * through the Value and SetValue pair. The flash, the bounce and the count run side by side in one
 * sequence, whose completion is handed to the caller.
 */
#include "game/screens/level/effects/CounterAnimationProvider.h"

#include <cmath>

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/sound/SoundHelper.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(CounterAnimationProvider, "Rerorod.Windows.Kitchen.CounterAnimationProvider") {
    type.base<Engine::Component>();
    type.member("CounterText", &CounterAnimationProvider::CounterText);
    type.member("DefaultColor", &CounterAnimationProvider::DefaultColor);
    type.member("IncreaseCounterColor", &CounterAnimationProvider::IncreaseCounterColor);
    type.member("IsWithSound", &CounterAnimationProvider::IsWithSound);
    type.member("CounterSoundId", &CounterAnimationProvider::CounterSoundId);
}

// The fraction is kept in _value and only the text is rounded, so the tween reads back just what
// it wrote. Halves go to the even neighbour: 2.5 shows 2, 3.5 shows 4.
void CounterAnimationProvider::SetValue(float value) {
    _value = value;
    CounterText->Value = Runtime::ToText(Runtime::TruncateToInt32(Runtime::RoundHalfEven(value)));
}

Engine::Promise<bool> CounterAnimationProvider::PlayCounterIncreaseAnimation(int32_t newValue, float delay) {
    // Must come before the count starts, as the number of ticks is taken from the distance between
    // _value and newValue.
    PlaySfxRepeatable(newValue);
    const auto count = TweenTo(*this, &CounterAnimationProvider::Value, &CounterAnimationProvider::SetValue,
                               static_cast<float>(newValue), AnimationDuration);
    // Its 0.1 + 0.1 + 0.2 seconds equal AnimationDuration, so the colour is back to default as the
    // number arrives.
    const auto flash = TweenHelper::CreateSequence(this)
                           .Append(DoColorTransition(DefaultColor, IncreaseCounterColor, 0.1))
                           .AppendInterval(0.1)
                           .Append(DoColorTransition(IncreaseCounterColor, DefaultColor, 0.2));
    // The step of zero length sets the scale to 1 whatever an interrupted run left. The rest takes
    // 0.6 seconds, so the bounce ends 0.2 after the count and decides when the promise completes.
    const auto bounce = TweenHelper::CreateSequence(this)
                            .Append(ScaleTo(Owner(), 1, 0))
                            .Append(ScaleTo(Owner(), 0.8f, 0.1))
                            .Append(ScaleTo(Owner(), 1.2f, 0.1))
                            .Append(ScaleTo(Owner(), 0.96f, 0.2))
                            .Append(ScaleTo(Owner(), 1, 0.2));
    return TweenHelper::CreateSequence(this)
        .AppendInterval(delay)
        .Append(count)
        .Join(flash)
        .Join(bounce)
        .Completion();
}

void CounterAnimationProvider::PlaySfxRepeatable(int32_t newValue) const {
    if (!IsWithSound || !Owner().IsActiveInHierarchy()) return;
    // Going from 10 to 15 gives 5 steps, and so does going from 15 to 10.
    const int32_t steps = Runtime::TruncateToInt32(std::abs(static_cast<float>(newValue) - _value));
    SoundHelper::PlaySoundRepeatable(CounterSoundId, steps, AnimationDuration);
}

Engine::Tween CounterAnimationProvider::DoColorTransition(const Engine::ColorGradient& start,
                                                          const Engine::ColorGradient& finish,
                                                          double seconds) {
    // Both gradients are captured by value, since the references may be gone by the time the tween
    // runs.
    const Engine::TweenStep blend = [this, start, finish](float share) {
        CounterText->Gradient = {Lerp(start.TopLeft, finish.TopLeft, share),
                                 Lerp(start.TopRight, finish.TopRight, share),
                                 Lerp(start.BottomLeft, finish.BottomLeft, share),
                                 Lerp(start.BottomRight, finish.BottomRight, share)};
    };
    return NewTween(CounterText, seconds, [blend] { return blend; });
}

}  // namespace Rerorod
