/*
 * Leads a skeleton through three animations by way of its wrapper. Appearing subscribes
 * PlayIdleAnimation to the wrapper's completion event, and that step starts the idle loop. Both
 * idling and disappearing take the subscription back.
 */
#include "game/common_ui/InOutAnimationEffect.h"

#include "game/common_ui/BaseAnimationWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BasicInOutAnimationEffect, "Rerorod.Windows.Common.BasicInOutAnimationEffect") {
    type.base<Engine::Component>();
    type.member("Animation", &BasicInOutAnimationEffect::Animation);
    type.member("AnimationAppearName", &BasicInOutAnimationEffect::AnimationAppearName);
    type.member("AnimationIdleName", &BasicInOutAnimationEffect::AnimationIdleName);
    type.member("AnimationDisappearName", &BasicInOutAnimationEffect::AnimationDisappearName);
}

DESCRIBE(SkeletonAnimationInOutEffect, "Rerorod.Windows.Common.SkeletonAnimationInOutEffect") {
    type.base<BasicInOutAnimationEffect>();
}

DESCRIBE(SkeletonGraphicsInOutEffect, "Rerorod.Windows.Common.SkeletonGraphicsInOutEffect") {
    type.base<BasicInOutAnimationEffect>();
}

void BasicInOutAnimationEffect::ResetAnimation() {
    Animation->SetupAnimation(AnimationAppearName);
    // Holds the appearance at its first frame until PlayAppearAnimation sets the scale to 1.
    Animation->SetupTimeScale(0);
    Animation->Hide();
}

void BasicInOutAnimationEffect::PlayAppearAnimation() {
    Animation->Show();
    Animation->SetupTimeScale(1);
    Animation->PlayAnimation(AnimationAppearName);
    Animation->OnCompleteAnimation.Subscribe(this, {this, &BasicInOutAnimationEffect::PlayIdleAnimation});
}

void BasicInOutAnimationEffect::PlayIdleAnimation() {
    Animation->SetupPause(false);
    Animation->PlayAnimation(AnimationIdleName, true);
    // The first round of the idle loop fires the completion event too, and would start idle over
    // again.
    Animation->OnCompleteAnimation.Unsubscribe({this, &BasicInOutAnimationEffect::PlayIdleAnimation});
}

void BasicInOutAnimationEffect::PlayDisappearAnimation() {
    Animation->SetupTimeScale(1);
    // It may be sent away while it still appears. Were the subscription left, the end of the
    // disappearance would lead back to idle.
    Animation->OnCompleteAnimation.Unsubscribe({this, &BasicInOutAnimationEffect::PlayIdleAnimation});
    Animation->PlayAnimation(AnimationDisappearName);
}

}  // namespace Rerorod
