/*
 * Fills one row of the standings. It asks the given getter what the place earns, writes the number
 * of the place in its colour, and hands the rewards to the rewards view and the rest to Show of
 * the base class.
 */
#include "game/screens/live_events/leaderboard/LeaderboardEntryView.h"

#include "engine/ui/Text.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/screens/live_events/leaderboard/LeaderboardEntryRewardsViews.h"
#include "ql/core/Collections.h"

namespace Rerorod {

DESCRIBE(LeaderboardEntryView, "Rerorod.Common.UI.LeaderboardEntryView") {
    type.base<BaseLeaderboardEntryView>();
    type.member("NameMaxLength", &LeaderboardEntryView::NameMaxLength);
    type.member("PlaceText", &LeaderboardEntryView::PlaceText);
    type.member("PlaceTextDefaultColor", &LeaderboardEntryView::PlaceTextDefaultColor);
    type.member("PlaceTextColors", &LeaderboardEntryView::PlaceTextColors);
    type.member("LeaderboardEntryRewardsView", &LeaderboardEntryView::LeaderboardEntryRewardsView);
}

void LeaderboardEntryView::Init(int32_t placeIndex, const QL::LeaderboardViewInfo& data,
                                const RewardGetter& getRewards) {
    // The getter counts places from 1, the row from 0: index 0 asks for place 1.
    const std::vector<RewardItemInfo>* rewards = getRewards(placeIndex + 1);
    PlaceText->Value = std::to_string(placeIndex + 1);
    // Places beyond the list of colours take the default one.
    PlaceText->Color = QL::GetAtOrDefault(PlaceTextColors, placeIndex, PlaceTextDefaultColor);
    LeaderboardEntryRewardsView->Init(rewards);
    // An empty list counts as no reward, just as null does.
    Show(placeIndex, data, NameMaxLength, rewards && !rewards->empty());
}

}  // namespace Rerorod
