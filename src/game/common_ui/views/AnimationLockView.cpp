/*
 * Plays a short slice of an animation at a tap. OnCreate parks it at the slice's start, OnTap lets
 * it run and sets a timer, and the timer leads back to Rest.
 */
#include "game/common_ui/views/AnimationLockView.h"

#include "game/common_ui/BaseAnimationWrapper.h"
#include "game/common_ui/ButtonWrapper.h"

namespace Rerorod {

DESCRIBE(AnimationLockView, "Rerorod.Common.UI.AnimationLockView") {
    type.base<Engine::Component>();
    type.member("Animation", &AnimationLockView::Animation);
    type.member("LockTapButton", &AnimationLockView::LockTapButton);
}

void AnimationLockView::OnCreate() {
    LockTapButton->RemoveAllAndAddListener({this, &AnimationLockView::OnTap});
    Animation->SetupAnimation(TapAnimationName);
    Rest();
}

bool AnimationLockView::IsAnimStarted() const {
    return Animation->Animation()->TimeScale > 0;
}

void AnimationLockView::OnTap() {
    // A tap during a run is dropped, so two timers do not overlap.
    if (IsAnimStarted()) return;
    Animation->SetupPause(false);
    Animation->SetupTimeScale(1);
    // Waits 0.415 - 0.1 = 0.315 seconds, which fits the slice just at the time scale of 1 set
    // above.
    TweenHelper::CreateSequence(this)
        .AppendInterval(TapAnimationEnd - TapAnimationStart)
        .AppendCallback([this] { Rest(); });
}

void AnimationLockView::Rest() {
    Animation->RewindToTime(TapAnimationStart);
    Animation->SetupPause(true);
}

}  // namespace Rerorod
