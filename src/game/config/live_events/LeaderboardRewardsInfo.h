#pragma once

#include <string>
#include <vector>

#include "game/config/rewards/RewardsConfig.h"

namespace Rerorod {

/// What a place on a leaderboard earns, or a range of places: "1", "4-10".
struct LeaderboardReward : DefaultReward {
    std::string PlaceRaw;
    int32_t MinPlace = 0;
    int32_t MaxPlace = 0;

    /// An unreadable place is logged and covers none; a missing one throws an ArgumentNullException.
    void OnAfterParsing();
};

/// The rewards of all places, under the name by which an event asks for them.
struct LeaderboardRewardsInfo {
    std::string Name;
    std::vector<LeaderboardReward> LeaderBoardPrestigeRewards;

    /// Null when the place earns nothing.
    const std::vector<RewardItemInfo>* GetRewards(int32_t playerPlace) const;
};

}  // namespace Rerorod
