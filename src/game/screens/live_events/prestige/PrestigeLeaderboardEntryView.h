#pragma once

#include "game/screens/live_events/leaderboard/BaseLeaderboardEntryView.h"

namespace Rerorod {

class LeaderboardRewardItemIcon;

/// A row of the prestige leaderboard. A tap on its gift shows what is in it.
class PrestigeLeaderboardEntryView : public BaseLeaderboardEntryView {
public:
    static constexpr int32_t DefaultMaxNameLength = 15;
    static constexpr int32_t RewardMaxNameLength = 12;

    Engine::Ref<PlayerTypeTextColor> PlaceText;
    /// Inside the bubble.
    std::vector<Engine::Ref<LeaderboardRewardItemIcon>> RewardItemIcons;

    void Init(int32_t placeIndex, const QL::LeaderboardViewInfo& data);
};

}  // namespace Rerorod
