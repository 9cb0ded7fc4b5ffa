/*
 * Plays an appearing animation on a wrapper and then a looping one on the waves. The two steps are
 * joined by the callback the caller passes in, which may be OnWavesTransitionEnded.
 */
#include "game/screens/level/hud/kitchen/KestrimLevelEffect.h"

#include <utility>

#include "engine/motion/ParticleSystem.h"
#include "game/common_ui/BaseAnimationWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(KestrimLevelEffect, "Rerorod.Behaviour.KestrimLevelEffect") {
    type.base<BaseLevelComponent>();
    type.member("Waves", &KestrimLevelEffect::Waves);
    type.member("Sparks", &KestrimLevelEffect::Sparks);
    type.member("StartAnimation", &KestrimLevelEffect::StartAnimation);
    type.member("LoopAnimation", &KestrimLevelEffect::LoopAnimation);
}

void KestrimLevelEffect::StartAppearAnimation(BaseAnimationWrapper& animation,
                                              QL::EventAction<void> onAnimationEnd) {
    animation.PlayAnimation(StartAnimation);
    animation.OnCompleteAnimation.Subscribe(this, std::move(onAnimationEnd));
}

void KestrimLevelEffect::OnWavesTransitionEnded() {
    // Unsubscribing comes before the loop starts, so that a completion reported by the loop can't
    // lead back here and start it again.
    Waves->OnCompleteAnimation.Unsubscribe({this, &KestrimLevelEffect::OnWavesTransitionEnded});
    Waves->PlayAnimation(LoopAnimation, true);
}

}  // namespace Rerorod
