/*
 * Fills the gift part of a leaderboard row with what its place earns, in two ways behind one Init.
 * One way hands the list to icons that take a reward each. The other sorts the list by type and
 * gives an icon a whole pack of one type. Null is accepted by both.
 */
#include "game/screens/live_events/leaderboard/LeaderboardEntryRewardsViews.h"

#include "engine/objects/SceneObject.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/screens/live_events/leaderboard/LeaderboardRewardItemIcon.h"
#include "game/screens/live_events/rewards/CascadeEventRewardView.h"

namespace Rerorod {

DESCRIBE(BaseLeaderboardEntryRewardsView, "Rerorod.Common.UI.BaseLeaderboardEntryRewardsView") {
    type.base<Engine::Component>();
}

DESCRIBE(LeaderboardEntryRewardsView, "Rerorod.Common.UI.LeaderboardEntryRewardsView") {
    type.base<BaseLeaderboardEntryRewardsView>();
    type.member("RewardItemIcons", &LeaderboardEntryRewardsView::RewardItemIcons);
}

DESCRIBE(ComboLeaderboardEntryRewardsView, "Rerorod.Common.UI.ComboLeaderboardEntryRewardsView") {
    type.base<BaseLeaderboardEntryRewardsView>();
    type.member("RewardItemIcons", &ComboLeaderboardEntryRewardsView::RewardItemIcons);
}

void LeaderboardEntryRewardsView::Validate() {
    // A list that is already filled stays. The search includes inactive children because ShowAll
    // switches off icons that have nothing to show.
    if (RewardItemIcons.empty())
        RewardItemIcons =
            Owner().GetComponentsInChildren<LeaderboardRewardItemIcon>(Engine::Inactive::Include);
}

void LeaderboardEntryRewardsView::Init(const std::vector<RewardItemInfo>* rewards) {
    LeaderboardRewardItemIcon::ShowAll(RewardItemIcons, rewards);
}

void ComboLeaderboardEntryRewardsView::Init(const std::vector<RewardItemInfo>* rewards) {
    using enum RewardItemType;
    // A row is filled again whenever the scores change, so packs of an earlier call must go first.
    for (const auto& icon : RewardItemIcons) icon->SetupReward(nullptr);
    if (!rewards) return;
    auto icon = RewardItemIcons.begin();
    // This order is the order of the icons, and a type without rewards takes up none: with one
    // Booster and two Energy rewards, the first icon gets the Booster and the second a pack of
    // both Energy. Types not named here are not shown.
    for (const RewardItemType kind : {Currency, Booster, EndlessBooster, Energy, EndlessEnergy}) {
        RewardPackInfo pack;
        pack.Rewards = *rewards;
        std::erase_if(pack.Rewards, [kind](const RewardItemInfo& reward) { return reward.Type != kind; });
        if (!pack.Rewards.empty() && icon != RewardItemIcons.end()) (*icon++)->SetupReward(&pack);
    }
}

}  // namespace Rerorod
