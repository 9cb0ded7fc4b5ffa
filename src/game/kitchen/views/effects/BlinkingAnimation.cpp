#include "game/kitchen/views/effects/BlinkingAnimation.h"

#include "engine/motion/FadeTweens.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BlinkingAnimation, "Rerorod.Kitchen.Views.BlinkingAnimation") {
    type.base<Engine::Component>();
    type.member("Duration", &BlinkingAnimation::Duration);
    type.member("TargetSprite", &BlinkingAnimation::TargetSprite);
}

void BlinkingAnimation::OnEnable() {
    // Beginning where the last blink was cut short would make it fainter each time.
    if (!_fullAlpha) _fullAlpha = TargetSprite->Color.A;
    TargetSprite->Color.A = *_fullAlpha;
    _blinkTween = Engine::FadeTo(*TargetSprite, 0, Duration)
                      .SetLoops(-1, Engine::Loop::BackAndForth)
                      .SetEase(Engine::Ease::InOutSine);
}

}  // namespace Rerorod
