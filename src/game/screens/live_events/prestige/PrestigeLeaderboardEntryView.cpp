/*
 * Fills a row of the prestige leaderboard from the rewards that the controller gives for its
 * place. The list itself goes to the icons; whether it holds anything decides the limit for the
 * name and what Show is told about a gift.
 */
#include "game/screens/live_events/prestige/PrestigeLeaderboardEntryView.h"

#include "engine/ui/Text.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/state/GameState.h"
#include "game/screens/live_events/leaderboard/LeaderboardRewardItemIcon.h"
#include "game/screens/live_events/leaderboard/PlayerTypeViews.h"

namespace Rerorod {

DESCRIBE(PrestigeLeaderboardEntryView, "Rerorod.Common.UI.PrestigeLeaderboardEntryView") {
    type.base<BaseLeaderboardEntryView>();
    type.member("PlaceText", &PrestigeLeaderboardEntryView::PlaceText);
    type.member("RewardItemIcons", &PrestigeLeaderboardEntryView::RewardItemIcons);
}

void PrestigeLeaderboardEntryView::Init(int32_t placeIndex, const QL::LeaderboardViewInfo& data) {
    const auto* rewards =
        GameState::Instance().PrestigeLeaderboardController->GetLeaderboardReward(placeIndex + 1);
    // Null and an empty list both count as no gift.
    const bool hasReward = rewards && !rewards->empty();
    PlaceText->Init(data.IsPlayer);
    PlaceText->Text->Value = std::to_string(placeIndex + 1);
    LeaderboardRewardItemIcon::ShowAll(RewardItemIcons, rewards);
    // Beside a gift the name gets the lower limit, 12 instead of 15.
    Show(placeIndex, data, hasReward ? RewardMaxNameLength : DefaultMaxNameLength, hasReward);
}

}  // namespace Rerorod
