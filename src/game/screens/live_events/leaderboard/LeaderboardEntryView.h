#pragma once

#include <functional>

#include "engine/math/Color.h"
#include "game/screens/live_events/leaderboard/BaseLeaderboardEntryView.h"

namespace Rerorod {

class BaseLeaderboardEntryRewardsView;

/// A row of a LeaderboardView.
class LeaderboardEntryView : public BaseLeaderboardEntryView {
public:
    /// Of a place from 1; null when it earns nothing.
    using RewardGetter = std::function<const std::vector<RewardItemInfo>*(int32_t place)>;

    int32_t NameMaxLength = 12;
    Engine::Ref<Engine::Text> PlaceText;
    Engine::Color PlaceTextDefaultColor;
    std::vector<Engine::Color> PlaceTextColors;
    Engine::Ref<BaseLeaderboardEntryRewardsView> LeaderboardEntryRewardsView;

    void Init(int32_t placeIndex, const QL::LeaderboardViewInfo& data, const RewardGetter& getRewards);
};

}  // namespace Rerorod
