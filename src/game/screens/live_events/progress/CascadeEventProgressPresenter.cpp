/*
 * Ties the event manager's item events to the bar, the blocks and the reward window. The position
 * is noted before items arrive; afterwards the rewards for the way from there are requested and
 * the bar is sent along it. Stage changes start the blocks, which swap the reward picture, and the
 * end of the animation opens the reward window if something was won.
 */
#include "game/screens/live_events/progress/CascadeEventProgressPresenter.h"

#include "game/core/environment/InternetWatcher.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/live_events/progress/CascadeEventBlockAnimator.h"
#include "game/screens/live_events/rewards/CascadeEventRewardView.h"

namespace Rerorod {

using Presenter = CascadeEventProgressPresenter;

void Presenter::Present() {
    EventProgressAnimator->Setup([this] { return EventProgress(); }, _source.Manager);
    _startProgress = EventProgress();
    _isFlowRunning = false;
    ShowStage(_startProgress.Stage);
    _source.Manager->OnItemBeforeReceived.Subscribe(this, {this, &Presenter::OnItemBeforeReceived});
    _source.Manager->OnItemReceived.Subscribe(this, {this, &Presenter::OnItemReceived});
    EventProgressAnimator->OnStageChanged.Subscribe(this, {this, &Presenter::OnStageChanged});
    EventProgressAnimator->OnAnimationRoutineFinished.Subscribe(this,
                                                                {this, &Presenter::OnAnimationFinished});
}

void Presenter::StopPresenting() {
    if (!_source.Manager) return;
    _isFlowRunning = false;
    _source.Manager->OnItemBeforeReceived.Unsubscribe({this, &Presenter::OnItemBeforeReceived});
    _source.Manager->OnItemReceived.Unsubscribe({this, &Presenter::OnItemReceived});
    EventProgressAnimator->OnStageChanged.Unsubscribe({this, &Presenter::OnStageChanged});
    EventProgressAnimator->OnAnimationRoutineFinished.Unsubscribe({this, &Presenter::OnAnimationFinished});
}

void Presenter::PlayProgressAnimation() {
    if (InternetWatcher::IsInternetAvailable())
        EventProgressAnimator->PlayProgressAnimation(_startProgress, EventProgress());
}

void Presenter::OnItemReceived() {
    if (!InternetWatcher::IsInternetAvailable() || !_source.Manager->HasActiveEvent()) return;
    // Set before the animation is asked for, because that can finish within the call when nothing
    // has changed; set later, the flag would stay on after the end.
    _isFlowRunning = true;
    // Adds to the flag rather than replacing it, so a win from an earlier arrival whose bar is
    // still moving is not lost when the next one brings none.
    _hasPendingRewards |= _source.TryAddRewards(_startProgress, EventProgress());
    _rewardTitle = _source.GetRewardTitle();
    PlayProgressAnimation();
}

void Presenter::OnStageChanged(int32_t stage) {
    for (const Engine::Ref<CascadeEventBlockAnimator>& block : BlockAnimators)
        block->StartAnimation(true, [this, stage] { ShowStage(stage); });
}

bool Presenter::IsStageOpen(int32_t stage) const {
    const QL::CascadeEventActiveEventManager& manager = *_source.Manager;
    // Being maxed is judged by the manager's present progress, not by the stage given.
    return manager.HasActiveEvent() && stage <= manager.MaxStageIndex() &&
           !manager.IsMaxedProgress(EventProgress());
}

void Presenter::ShowStage(int32_t stage) {
    if (IsStageOpen(stage))
        CascadeEventRewardView->SetupReward(_source.GetRewardPack(_source.Manager->GetRewardId(stage)));
    else
        CascadeEventRewardView->SetupCompletedReward();
}

// Also without internet: the main screen waits for the end of this flow, with its input blocked.
void Presenter::OnAnimationFinished(const CascadeEventProgressSpan&) {
    // Taking the flag back here keeps the next run from opening the window again for the same
    // rewards.
    if (!std::exchange(_hasPendingRewards, false)) {
        _isFlowRunning = false;
        return;
    }
    // The cast needs the deriving class to be an engine object as well; otherwise it throws.
    const Engine::CancellationToken life = dynamic_cast<Engine::Object&>(*this).LifeToken();
    CommonWindowsHelper::TryShowCommonRewardWindow(life, {}, RewardsTrack::LiveEvents, &_rewardTitle)
        .Result()
        .Always([self = Engine::Ref<Presenter>(this)](const Engine::Promise<bool>&) {
            // The view may be gone by the time the window is done, hence the check. The flow ends
            // whatever the result was.
            if (self) self->_isFlowRunning = false;
        });
}

}  // namespace Rerorod
