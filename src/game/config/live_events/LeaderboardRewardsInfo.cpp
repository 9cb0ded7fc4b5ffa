#include "game/config/live_events/LeaderboardRewardsInfo.h"

#include "game/config/ConfigUtils.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(LeaderboardReward, "Rerorod.Core.Config.LeaderboardReward") {
    type.config("leaderboard_reward");
    type.base<DefaultReward>();
    type.member("PlaceRaw", &LeaderboardReward::PlaceRaw).config("place");
}

DESCRIBE(LeaderboardRewardsInfo, "Rerorod.Core.Config.LeaderboardRewardsInfo") {
    type.config("leaderboard_rewards");
    type.member("Name", &LeaderboardRewardsInfo::Name).config("name");
    type.member("LeaderBoardPrestigeRewards", &LeaderboardRewardsInfo::LeaderBoardPrestigeRewards)
        .config("leaderboard_reward");
}

void LeaderboardReward::OnAfterParsing() {
    const std::vector<std::string> places = Runtime::Split(RequireText(PlaceRaw, "PlaceRaw"), "-");
    const std::optional<int32_t> min = Runtime::ParseStrictInt32(places.front());
    const std::optional<int32_t> max = Runtime::ParseStrictInt32(places.back());
    if (places.size() > 2 || !min || !max) {
        QL::Log::TraceError(QL::LogTag::Configs,
                            "LeaderboardReward.TryParsePlaceRange: PlaceRaw parse error");
        return;
    }
    MinPlace = *min;
    MaxPlace = *max;
}

const std::vector<RewardItemInfo>* LeaderboardRewardsInfo::GetRewards(int32_t playerPlace) const {
    for (const LeaderboardReward& reward : LeaderBoardPrestigeRewards) {
        if (reward.MinPlace <= playerPlace && playerPlace <= reward.MaxPlace) return &reward.Rewards;
    }
    return nullptr;
}

}  // namespace Rerorod
