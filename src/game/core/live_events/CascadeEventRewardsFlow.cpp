#include "game/core/live_events/CascadeEventRewardsFlow.h"

#include "game/config/rewards/RewardPackInfo.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/GameState.h"
#include "libs/cascade_event/CascadeEventActiveEventManager.h"
#include "libs/cascade_event/CascadeEventInfo.h"
#include "ql/log/LogOnce.h"

namespace Rerorod {

void CascadeEventRewardsFlow::AddItems(int32_t count) {
    if (!_manager.IsActiveEventRunning()) return;
    const Progress from = *_manager.GetEventProgress();
    _lastPaid.reset();
    _manager.AddItemsToProgress(count);
    if (const std::optional<Progress> to = _manager.GetEventProgress()) TryAddRewardsAsPending(from, *to);
}

bool CascadeEventRewardsFlow::NeedToGiveRewardsOnProgressAdvance(int32_t count) const {
    if (!_manager.IsActiveEventRunning()) return false;
    const Progress from = *_manager.GetEventProgress();
    const Progress to = _manager.CalcProgressAdvance(from, count);
    return from != to && (_manager.IsMaxedProgress(to) || !_manager.GetAllRewardsIds(from, to).empty());
}

void CascadeEventRewardsFlow::ReportUnknownRewards(const QL::CascadeEventRootInfo& calendar) const {
    const auto check = [this](const QL::CascadeEventInfo& event, const std::string& rewardId) {
        if (rewardId.empty() || _getRewardPack(rewardId)) return;
        QL::LogErrorOnce(QL::LogTag::Configs, "The event {0} names the reward {1}, which no config knows",
                         event.Id, rewardId);
    };
    for (const QL::CascadeEventInfo& event : calendar.EventInfos) {
        for (const QL::CascadeEventStageInfo& stage : event.StageInfos) {
            check(event, stage.RewardId);
            for (const QL::CascadeEventSubStageInfo& part : stage.SubStageInfos) check(event, part.RewardId);
        }
    }
}

bool CascadeEventRewardsFlow::TryAddRewardsAsPending(Progress from, Progress to) {
    const Way way{_manager.ActiveEventId(), _manager.TotalItemsCount(), from, to};
    if (from == to || std::exchange(_lastPaid, way) == way) return false;
    bool hasAdded = SetSubStageRewardsAsPending(from, to);
    for (int32_t stage = from.Stage; stage < to.Stage; ++stage) hasAdded |= SetStageRewardsAsPending(stage);
    if (_manager.IsMaxedProgress(to)) hasAdded |= SetStageRewardsAsPending(_manager.MaxStageIndex());
    return hasAdded;
}

bool CascadeEventRewardsFlow::SetStageRewardsAsPending(int32_t stage) const {
    return SetRewardAsPending(_manager.GetRewardId(stage));
}

bool CascadeEventRewardsFlow::SetSubStageRewardsAsPending(Progress from, Progress to) const {
    const auto ids = _manager.GetSubRewardsIds(from, to);
    if (!ids) return false;
    bool hasAdded = false;
    for (const std::string& id : *ids) hasAdded |= SetRewardAsPending(id);
    return hasAdded;
}

bool CascadeEventRewardsFlow::SetRewardAsPending(const std::string& rewardId) const {
    const RewardPackInfo* pack = _getRewardPack(rewardId);
    if (!pack || pack->Rewards.empty()) return false;
    GameState::Instance().RewardsController->AddPendingRewards(pack->Rewards, _source,
                                                               RewardsTrack::LiveEvents);
    return true;
}

}  // namespace Rerorod
