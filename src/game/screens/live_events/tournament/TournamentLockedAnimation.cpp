/*
 * Shows the lock as a still pose or plays its closing and opening. Both Init overloads go through
 * Serve, which ties the lock to the progress animator: a getter gives the bar its pause, and an
 * event starts the opening. Poses and animations alike begin with BeginAnimation, which cancels
 * the run before it, so that two coroutines never drive the skeleton together. DeInit ends the
 * subscription.
 */
#include "game/screens/live_events/tournament/TournamentLockedAnimation.h"

#include "engine/motion/FadeTweens.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Image.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/state/GameState.h"
#include "game/screens/live_events/progress/CascadeEventProgressView.h"
#include "game/screens/live_events/tournament/TournamentButton.h"
#include "game/screens/live_events/tournament/TournamentWindow.h"

namespace Rerorod {

DESCRIBE(TournamentLockedAnimation, "Rerorod.Common.UI.TournamentLockedAnimation") {
    type.base<Engine::Component>();
    type.member("Animation", &TournamentLockedAnimation::Animation);
    type.member("LockingAnimation", &TournamentLockedAnimation::LockingAnimation);
    type.member("UnlockingAnimation", &TournamentLockedAnimation::UnlockingAnimation);
    type.member("Back", &TournamentLockedAnimation::Back);
    type.member("ImpactAnimation", &TournamentLockedAnimation::ImpactAnimation);
    type.member("DelayBeforeLockingAnimation", &TournamentLockedAnimation::DelayBeforeLockingAnimation);
    type.member("BackFadeDuration", &TournamentLockedAnimation::BackFadeDuration);
    type.member("DelayBeforeImpact", &TournamentLockedAnimation::DelayBeforeImpact);
}

namespace {

bool IsStartStage(int32_t stage) {
    return GameState::Instance().TournamentController->IsStageForStartTournament(stage);
}

}  // namespace

void TournamentLockedAnimation::Init(const TournamentButton& button) {
    ShowState(Serve(button.EventProgressView->EventProgressAnimator));
}

void TournamentLockedAnimation::Init(const TournamentWindow& window) {
    const bool isLocked = Serve(window.EventProgressView->EventProgressAnimator);
    // The closing is played only for a locked tournament whose window has not been shown before;
    // otherwise the final pose is set at once.
    if (!isLocked || GameState::Instance().TournamentController->WindowWasShown()) return ShowState(isLocked);
    // Serve has just set the unlocked pose with a clear back, so it is darkened here, ahead of the
    // lock that closes once the window is shown.
    Back->Color.A = 1;
    window.Controller()->Shown().Then([self = Engine::Ref(this)] {
        if (self) self->PlayLockingAnimation(self->DelayBeforeLockingAnimation).Forget();
    });
}

bool TournamentLockedAnimation::Serve(const Engine::Ref<CascadeEventProgressAnimator>& animator) {
    _animator = animator;
    ShowUnlockedState();
    ImpactAnimation->Hide();
    // The length is read once, after ShowUnlockedState has set up the opening animation, and is
    // kept by value. A stage other than the starting one gets an empty sequence, so the bar has no
    // pause there.
    animator->BeforeStageChangedSequenceGetter = [seconds = Animation->GetMaxTime()](int32_t stage) {
        return IsStartStage(stage) ? Engine::NewSequence().AppendInterval(seconds) : Engine::Sequence();
    };
    animator->OnBeforeStageChanged.Subscribe(this, {this, &TournamentLockedAnimation::OnBeforeStageChanged});
    return IsStartStage(GameState::Instance().TournamentController->EventProgress().Stage);
}

void TournamentLockedAnimation::DeInit() {
    if (_animator)
        _animator->OnBeforeStageChanged.Unsubscribe({this, &TournamentLockedAnimation::OnBeforeStageChanged});
    _animator = nullptr;
}

void TournamentLockedAnimation::OnBeforeStageChanged(int32_t stage) {
    // The opening clears _isLocked, so a repeat of the event does not start it again.
    if (_isLocked && IsStartStage(stage)) PlayUnlockingAnimation(0).Forget();
}

void TournamentLockedAnimation::ShowState(bool isLocked) {
    BeginAnimation(isLocked);
    // BeginAnimation is called for its cancelling, but it also marks the lock as playing, which a
    // still pose is not.
    _isPlaying = false;
    Animation->SetupAnimation(isLocked ? LockingAnimation : UnlockingAnimation);
    Animation->RewindToEndFrame();
    // Time stands still on the last frame; Play sets the scale back to 1.
    Animation->SetupTimeScale(0);
    Back->Color.A = isLocked ? 1 : 0;
}

Engine::Task<> TournamentLockedAnimation::PlayLockingAnimation(float delay) {
    const Engine::CancellationToken token = BeginAnimation(true);
    co_await Engine::Seconds(delay, token);
    if (token.IsCancelled()) co_return;
    Play(LockingAnimation);
    co_await Engine::Until([this] { return HasReachedEnd(); }, token);
    // After a cancel the flag belongs to the newer run, so it is left alone.
    if (!token.IsCancelled()) _isPlaying = false;
}

Engine::Task<> TournamentLockedAnimation::PlayUnlockingAnimation(float delay) {
    const Engine::CancellationToken token = BeginAnimation(false);
    co_await Engine::Seconds(delay, token);
    if (token.IsCancelled()) co_return;
    Play(UnlockingAnimation);
    // Counted from the start of the opening, not its end: with 0.3 the impact shows 0.3 seconds
    // in, while the lock is still moving if its animation is longer.
    co_await Engine::Seconds(DelayBeforeImpact, token);
    if (token.IsCancelled()) co_return;
    ImpactAnimation->Show();
    ImpactAnimation->PlayFirstAnimation();
    co_await Engine::Until([this] { return HasReachedEnd(); }, token);
    if (token.IsCancelled()) co_return;
    // The fade starts when the lock has opened and is not waited for, so IsPlaying turns false
    // while the back is still clearing.
    _backFade = Engine::FadeTo(*Back, 0, BackFadeDuration);
    _isPlaying = false;
}

// Ends the former run and its fade, then hands out a token for the new one. The token is also tied
// to the component's life, so a waiting coroutine stops with it.
Engine::CancellationToken TournamentLockedAnimation::BeginAnimation(bool isLocked) {
    _isLocked = isLocked;
    _isPlaying = true;
    _backFade.Kill();
    _running.Cancel();
    _running = Engine::CancellationSource({LifeToken()});
    return _running.Token();
}

void TournamentLockedAnimation::Play(const std::string& animation) {
    Animation->SetupTimeScale(1);
    Animation->PlayAnimation(animation);
}

bool TournamentLockedAnimation::HasReachedEnd() const {
    return Animation->GetCurrentTime() >= Animation->GetMaxTime();
}

}  // namespace Rerorod
