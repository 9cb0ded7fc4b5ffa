#include "game/config/live_events/PrestigeLeaderboardConfig.h"

#include "game/config/ConfigUtils.h"
#include "game/config/live_events/EventTimes.h"
#include "libs/tournament/BotsSettingsInfo.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseEventInfo, "Rerorod.Core.Config.BaseEventInfo") {
    type.member("Id", &BaseEventInfo::Id).config("event_id");
    type.member("StartTime", &BaseEventInfo::StartTime).config("start_time");
    type.member("EndTime", &BaseEventInfo::EndTime).config("end_time");
}

DESCRIBE(PrestigeEventInfo, "Rerorod.Core.Config.PrestigeEventInfo") {
    type.config("event");
    type.base<BaseEventInfo>();
    type.member("Rewards", &PrestigeEventInfo::Rewards).config("rewards");
}

DESCRIBE(PrestigeLeaderboardConfig, "Rerorod.Core.Config.PrestigeLeaderboardConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"bots_settings", "leaderboard_rewards"}});
    type.member("LeaderboardAutoOpenLoop", &PrestigeLeaderboardConfig::LeaderboardAutoOpenLoop)
        .config("leaderboard_autoopen_loop", {.format = "cmplx"});
    type.member("BotsSettingsInfo", &PrestigeLeaderboardConfig::BotsSettingsInfo).config("bots_settings");
    type.member("Events", &PrestigeLeaderboardConfig::Events).config("event", {.parent = "events"});
    type.member("LeaderBoardPrestigeRewardsInfo", &PrestigeLeaderboardConfig::LeaderBoardPrestigeRewardsInfo)
        .config("leaderboard_rewards");
}

DESCRIBE(BotNamesConfig, "Rerorod.Core.Config.BotNamesConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"bot_names"}});
    type.member("BotNames", &BotNamesConfig::BotNames).config("bot_names");
}

void PrestigeLeaderboardConfig::OnAfterParsing() {
    CheckEventTimes(Events);
}

const LeaderboardRewardsInfo* PrestigeLeaderboardConfig::GetRewardsInfo(
    const PrestigeEventInfo& eventInfo) const {
    return FindByName(LeaderBoardPrestigeRewardsInfo, eventInfo.Rewards);
}

}  // namespace Rerorod
