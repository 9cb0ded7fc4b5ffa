#pragma once

#include <memory>
#include <string_view>

#include "game/config/live_events/LeaderboardRewardsInfo.h"
#include "game/config/rewards/RewardPackInfo.h"

namespace QL {
struct BotsSettingsInfo;
struct CascadeEventRootInfo;
}  // namespace QL

namespace Rerorod {

/// Tournaments: their schedule and stages, the simulated opponents, and what stages and places earn. An
/// event's leaderboard rewards bear its id, or "default".
struct TournamentConfig : BaseConfig {
    std::shared_ptr<const QL::BotsSettingsInfo> BotsSettingsInfo;
    std::shared_ptr<const QL::CascadeEventRootInfo> CascadeEventEventRootInfo;
    std::vector<RewardPackInfo> RewardInfos;
    std::vector<Rerorod::LeaderboardRewardsInfo> LeaderboardRewardsInfo;

    /// Of two entries with one name the first counts, and the log tells; a missing name throws an
    /// ArgumentNullException.
    void OnAfterParsing();

    /// Null when there is none of that name.
    const RewardPackInfo* FindRewardPackWithName(std::string_view packName) const;
    const Rerorod::LeaderboardRewardsInfo* FindLeaderboardRewardsInfo(std::string_view packName) const;
};

}  // namespace Rerorod
