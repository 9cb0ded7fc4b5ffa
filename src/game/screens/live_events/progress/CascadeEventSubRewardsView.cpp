/*
 * Pairs its markers with the sub-stages of the current stage, places them along the bar and hides
 * those with nothing left to give. After Init it follows the progress animator: on a stage change
 * the markers are set up for an empty new stage, and at the end of the animation they are matched
 * against the real end position, so those already passed are hidden only then.
 */
#include "game/screens/live_events/progress/CascadeEventSubRewardsView.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/screens/live_events/progress/CascadeEventBlockAnimator.h"
#include "game/screens/live_events/rewards/CascadeEventRewardView.h"

namespace Rerorod {

DESCRIBE(CascadeEventSubRewardsView, "Rerorod.Common.UI.CascadeEventSubRewardsView") {
    type.base<Engine::Component>();
    type.member("CascadeEventSubRewardsViews", &CascadeEventSubRewardsView::CascadeEventSubRewardsViews);
}

namespace {

void HideMarker(CascadeEventRewardView& marker) {
    Engine::SceneObject& object = marker.Owner();
    if (object.IsActive() && marker.CascadeEventBlockAnimator)
        marker.CascadeEventBlockAnimator->StartAnimation(true, [&object] { object.SetActive(false); });
    else
        object.SetActive(false);
}

}  // namespace

// Inactive views are included, because a marker with nothing to show is switched off and would
// otherwise be missed.
void CascadeEventSubRewardsView::Validate() {
    if (CascadeEventSubRewardsViews.empty())
        CascadeEventSubRewardsViews =
            Owner().GetComponentsInChildren<CascadeEventRewardView>(Engine::Inactive::Include);
}

void CascadeEventSubRewardsView::Init(std::shared_ptr<QL::CascadeEventActiveEventManager> manager,
                                      Engine::Ref<CascadeEventProgressAnimator> animator,
                                      CascadeEventRewardsFlow::RewardPackGetter getRewardPack) {
    _manager = std::move(manager);
    _animator = std::move(animator);
    _getRewardPack = std::move(getRewardPack);
    // Switched off first, so that HideMarker takes the direct way for unused ones instead of
    // starting their animation at setup.
    for (const auto& marker : CascadeEventSubRewardsViews) marker->Owner().SetActive(false);
    if (const auto progress = _manager->GetEventProgress()) UpdateMarkers(*progress, false);
    _animator->OnStageChanged.Subscribe(this, {this, &CascadeEventSubRewardsView::OnStageChanged});
    _animator->OnAnimationRoutineFinished.Subscribe(this,
                                                    {this, &CascadeEventSubRewardsView::OnAnimationFinished});
}

void CascadeEventSubRewardsView::DeInit() {
    if (!_animator) return;
    _animator->OnStageChanged.Unsubscribe({this, &CascadeEventSubRewardsView::OnStageChanged});
    _animator->OnAnimationRoutineFinished.Unsubscribe(
        {this, &CascadeEventSubRewardsView::OnAnimationFinished});
}

void CascadeEventSubRewardsView::UpdateMarkers(QL::CascadeEventProgress point, bool hasStageChanged) {
    const auto* subStages = _manager->HasActiveEvent() ? _manager->GetSubStageInfos(point.Stage) : nullptr;
    for (size_t i = 0; i < CascadeEventSubRewardsViews.size(); ++i) {
        CascadeEventRewardView& marker = *CascadeEventSubRewardsViews[i];
        // Pairing goes by index. Markers beyond the last sub-stage get none and are hidden, as are
        // all of them once the event is over.
        const QL::CascadeEventSubStageInfo* subStage =
            subStages && i < subStages->size() ? &subStages->at(i) : nullptr;
        // A sub-stage counts as reached at exactly its required number: one at 10 items can be
        // marked with 9 collected, but not with 10.
        if (!subStage || subStage->RequiredItems <= point.ItemsCount || !_getRewardPack(subStage->RewardId)) {
            HideMarker(marker);
            continue;
        }
        // At least 1, so that the share is not divided by zero. A sub-stage at 30 in a stage of
        // 120 lies at 0.25.
        const auto required =
            static_cast<float>(std::max(_manager->GetStageInfo(point.Stage)->RequiredItems, 1));
        ShowMarker(marker, subStage->RewardId, static_cast<float>(subStage->RequiredItems) / required,
                   hasStageChanged);
    }
}

void CascadeEventSubRewardsView::ShowMarker(CascadeEventRewardView& marker, const std::string& rewardId,
                                            float share, bool hasStageChanged) {
    const Engine::Rect bar = Owner().Transform.GetRect();
    Engine::Vector3 position = marker.Owner().Transform.GetLocalPosition();
    // With a bar that starts at -200 and is 400 wide, a share of 0.25 gives -100.
    position.X = bar.XMin() + std::clamp(share, 0.f, 1.f) * bar.Width;
    marker.Owner().Transform.SetLocalPosition(position);

    // The id is copied, because the action may run after this call has returned.
    const auto show = [this, &marker, rewardId] { marker.SetupReward(_getRewardPack(rewardId)); };
    if (hasStageChanged && marker.CascadeEventBlockAnimator)
        marker.CascadeEventBlockAnimator->StartAnimation(true, show);
    else
        show();
}

}  // namespace Rerorod
