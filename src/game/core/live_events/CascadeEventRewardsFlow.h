#pragma once

#include <functional>
#include <optional>
#include <string>

#include "libs/cascade_event/CascadeEventProgress.h"

namespace QL {
class CascadeEventActiveEventManager;
struct CascadeEventRootInfo;
}  // namespace QL

namespace Rerorod {

struct RewardPackInfo;

/// Turns the stages and sub-stages that the player passes in an event into pending rewards. Views ask for
/// those of the way that they show. Each way pays exactly once, however many views there are, or none.
class CascadeEventRewardsFlow {
public:
    using Progress = QL::CascadeEventProgress;
    using RewardPackGetter = std::function<const RewardPackInfo*(const std::string& rewardId)>;

    CascadeEventRewardsFlow(std::string source, QL::CascadeEventActiveEventManager& manager,
                            RewardPackGetter getRewardPack)
        : _source(std::move(source)), _manager(manager), _getRewardPack(std::move(getRewardPack)) {}

    /// Adds items to the event, and sees to it that their rewards are not lost.
    void AddItems(int32_t count);
    bool NeedToGiveRewardsOnProgressAdvance(int32_t count) const;
    /// Tells the log which stages of a calendar will pay nothing.
    void ReportUnknownRewards(const QL::CascadeEventRootInfo& calendar) const;

    // Each says whether it has added any.
    bool TryAddRewardsAsPending(Progress from, Progress to);
    bool SetStageRewardsAsPending(int32_t stage) const;
    bool SetSubStageRewardsAsPending(Progress from, Progress to) const;

private:
    struct Way {
        std::string EventId;
        int32_t TotalItemsCount = 0;
        Progress From;
        Progress To;

        bool operator==(const Way&) const = default;
    };

    bool SetRewardAsPending(const std::string& rewardId) const;

    const std::string _source;
    QL::CascadeEventActiveEventManager& _manager;
    const RewardPackGetter _getRewardPack;
    std::optional<Way> _lastPaid;
};

}  // namespace Rerorod
