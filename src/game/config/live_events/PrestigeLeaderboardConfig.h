#pragma once

#include <memory>

#include "game/config/live_events/LeaderboardRewardsInfo.h"
#include "ql/docs/TimeUtils.h"

namespace QL {
struct BotsSettingsInfo;
struct BotNamesInfo;
}  // namespace QL

namespace Rerorod {

/// The time in which an event runs. One whose times are missing ended in 1970.
struct BaseEventInfo {
    std::string Id;
    Runtime::DateTime StartTime = QL::TimeUtils::GetOriginTime();
    Runtime::DateTime EndTime = QL::TimeUtils::GetOriginTime();

    QL::TimeDelta GetDuration() const {
        return StartTime < EndTime ? QL::TimeDelta(EndTime - StartTime) : QL::TimeDelta();
    }
};

/// A competition for trophies.
struct PrestigeEventInfo : BaseEventInfo {
    std::string Rewards = "default";  // the name of its reward table
};

/// The competitions with simulated opponents that fill the prestige rounds: the first whose time it is
/// starts.
struct PrestigeLeaderboardConfig : BaseConfig {
    QL::TimeDelta LeaderboardAutoOpenLoop;  // after that long the leaderboard opens by itself again
    std::shared_ptr<const QL::BotsSettingsInfo> BotsSettingsInfo;
    std::vector<PrestigeEventInfo> Events;
    std::vector<LeaderboardRewardsInfo> LeaderBoardPrestigeRewardsInfo;

    void OnAfterParsing();

    /// Null when the event names a table that is not there.
    const LeaderboardRewardsInfo* GetRewardsInfo(const PrestigeEventInfo& eventInfo) const;
};

/// The names that simulated opponents may bear.
struct BotNamesConfig : BaseConfig {
    std::shared_ptr<const QL::BotNamesInfo> BotNames;
};

}  // namespace Rerorod
