#include "game/config/live_events/TournamentConfig.h"

#include "game/config/ConfigUtils.h"
#include "game/config/live_events/EventTimes.h"
#include "libs/cascade_event/CascadeEventInfo.h"
#include "libs/tournament/BotsSettingsInfo.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TournamentConfig, "Rerorod.Core.Config.TournamentConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"bots_settings", "main", "rewards", "leaderboard_rewards"}});
    type.member("BotsSettingsInfo", &TournamentConfig::BotsSettingsInfo).config("bots_settings");
    type.member("CascadeEventEventRootInfo", &TournamentConfig::CascadeEventEventRootInfo).config("main");
    type.member("RewardInfos", &TournamentConfig::RewardInfos).config("reward_pack", {.parent = "rewards"});
    type.member("LeaderboardRewardsInfo", &TournamentConfig::LeaderboardRewardsInfo)
        .config("leaderboard_rewards");
}

void TournamentConfig::OnAfterParsing() {
    if (CascadeEventEventRootInfo) CheckEventTimes(CascadeEventEventRootInfo->EventInfos);
    CheckNames(RewardInfos, "TournamentConfig: duplicate reward entries found: '{0}'");
    CheckNames(LeaderboardRewardsInfo, "TournamentConfig: duplicate leaderboard reward entries found: '{0}'");
}

const RewardPackInfo* TournamentConfig::FindRewardPackWithName(std::string_view packName) const {
    return FindByName(RewardInfos, packName);
}

const LeaderboardRewardsInfo* TournamentConfig::FindLeaderboardRewardsInfo(std::string_view packName) const {
    return FindByName(LeaderboardRewardsInfo, packName);
}

}  // namespace Rerorod
