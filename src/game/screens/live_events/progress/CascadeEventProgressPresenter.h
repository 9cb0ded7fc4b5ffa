#pragma once

#include "game/core/live_events/CascadeEventRewardsFlow.h"
#include "game/core/rewards/RewardTitleInfo.h"
#include "game/screens/live_events/progress/CascadeEventProgressAnimator.h"

namespace Rerorod {

class CascadeEventBlockAnimator;
class CascadeEventRewardView;

/// What all views of an event's progress do when items arrive: they ask for the rewards of the way, fill the
/// bar, exchange the reward on it with each stage, and at last open the window with what was won. For
/// components to derive from.
class CascadeEventProgressPresenter {
public:
    using Progress = QL::CascadeEventProgress;

    /// The event that is shown, and its controller's part in it.
    struct Source {
        std::shared_ptr<QL::CascadeEventActiveEventManager> Manager;
        CascadeEventRewardsFlow::RewardPackGetter GetRewardPack;
        std::function<bool(Progress from, Progress to)> TryAddRewards;
        std::function<RewardTitleInfo()> GetRewardTitle;
    };

    virtual ~CascadeEventProgressPresenter() = default;

    Engine::Ref<CascadeEventProgressAnimator> EventProgressAnimator;
    Engine::Ref<Rerorod::CascadeEventRewardView> CascadeEventRewardView;
    std::vector<Engine::Ref<CascadeEventBlockAnimator>> BlockAnimators;

    /// From the arrival of items until their rewards have been shown.
    bool IsFlowRunning() const { return _isFlowRunning; }
    Progress EventProgress() const { return _source.Manager->GetEventProgress().value_or(Progress()); }
    /// From where the last items found the player; only with internet.
    void PlayProgressAnimation();

    template <class Builder>
    static void DescribePresenter(Builder& type) {
        using Self = CascadeEventProgressPresenter;
        type.member("EventProgressAnimator", &Self::EventProgressAnimator);
        type.member("CascadeEventRewardView", &Self::CascadeEventRewardView);
        type.member("BlockAnimators", &Self::BlockAnimators);
    }

protected:
    /// Shows the active event as it stands, and follows it from now on.
    void Present();
    void StopPresenting();
    virtual void ShowStage(int32_t stage);
    /// There is still something to collect in it.
    bool IsStageOpen(int32_t stage) const;

    Source _source;

private:
    void OnItemBeforeReceived() { _startProgress = EventProgress(); }
    void OnItemReceived();
    void OnStageChanged(int32_t stage);
    void OnAnimationFinished(const CascadeEventProgressSpan&);

    Progress _startProgress;
    RewardTitleInfo _rewardTitle;
    bool _hasPendingRewards = false;
    bool _isFlowRunning = false;
};

}  // namespace Rerorod
