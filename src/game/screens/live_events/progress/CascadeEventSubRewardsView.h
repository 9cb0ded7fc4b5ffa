#pragma once

#include "game/core/live_events/CascadeEventRewardsFlow.h"
#include "game/screens/live_events/progress/CascadeEventProgressAnimator.h"

namespace Rerorod {

class CascadeEventRewardView;

/// Marks, along its own width, the rewards that still lie on the way through the current stage.
class CascadeEventSubRewardsView : public Engine::Component {
public:
    /// All reward views below this object, when left out.
    std::vector<Engine::Ref<CascadeEventRewardView>> CascadeEventSubRewardsViews;

    void Init(std::shared_ptr<QL::CascadeEventActiveEventManager> manager,
              Engine::Ref<CascadeEventProgressAnimator> animator,
              CascadeEventRewardsFlow::RewardPackGetter getRewardPack);
    void DeInit();

    void Validate() override;

private:
    void OnStageChanged(int32_t stage) { UpdateMarkers({stage, 0}, true); }
    void OnAnimationFinished(const CascadeEventProgressSpan& span) { UpdateMarkers(span.End, false); }
    void UpdateMarkers(QL::CascadeEventProgress point, bool hasStageChanged);
    void ShowMarker(CascadeEventRewardView& marker, const std::string& rewardId, float share,
                    bool hasStageChanged);

    std::shared_ptr<QL::CascadeEventActiveEventManager> _manager;
    Engine::Ref<CascadeEventProgressAnimator> _animator;
    CascadeEventRewardsFlow::RewardPackGetter _getRewardPack;
};

}  // namespace Rerorod
