#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "game/basics/ids/SoundId.h"

namespace Rerorod {

/// A number that counts to a new value with a flash of colour, a bounce, and a tick for each step.
class CounterAnimationProvider : public Engine::Component {
public:
    static constexpr float AnimationDuration = 0.4f;  // seconds

    Engine::Ref<Engine::Text> CounterText;
    Engine::ColorGradient DefaultColor;
    Engine::ColorGradient IncreaseCounterColor;
    bool IsWithSound = false;
    SoundId CounterSoundId;

    float Value() const { return _value; }
    /// Shown rounded.
    void SetValue(float value);
    void ForceSetCounter(int32_t value) { SetValue(static_cast<float>(value)); }
    Engine::Promise<bool> PlayCounterIncreaseAnimation(int32_t newValue, float delay);
    void PlaySfxRepeatable(int32_t newValue) const;

private:
    Engine::Tween DoColorTransition(const Engine::ColorGradient& start, const Engine::ColorGradient& finish,
                                    double seconds);

    float _value = 0;
};

}  // namespace Rerorod
