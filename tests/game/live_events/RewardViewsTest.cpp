#include "Contestant.h"
#include "engine/ui/Text.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/screens/live_events/cascade/CascadeEventWindow.h"
#include "game/screens/live_events/leaderboard/LeaderboardEntryRewardsViews.h"
#include "game/screens/live_events/rewards/CascadeEventRewardTemplate.h"
#include "game/screens/live_events/rewards/CascadeEventRewardView.h"
#include "game/screens/live_events/tournament/TournamentHintView.h"

using namespace Rerorod;

namespace {

const RewardItemInfo SomeCoins{"Soft", RewardItemType::Currency, 1500, {}};
const RewardItemInfo TwoClues{"LetterClue", RewardItemType::Booster, 2, {}};
const RewardItemInfo CandleForADay{"CandleLight", RewardItemType::EndlessBooster, 1440,
                                   QL::TimeDelta::FromHours(24)};
const RewardItemInfo LivesForAnHour{"EndlessEnergy", RewardItemType::EndlessEnergy, 60,
                                    QL::TimeDelta::FromHours(1)};

RewardPackInfo PackOf(std::vector<RewardItemInfo> rewards) {
    RewardPackInfo pack;
    pack.Rewards = std::move(rewards);
    return pack;
}

std::string ShownOn(const Engine::Component& view) {
    std::vector<std::string> texts;
    for (const auto& text : view.Owner().GetComponentsInChildren<Engine::Text>())
        texts.push_back(text->Value);
    return Runtime::Join("|", texts);
}

}  // namespace

TEST_CASE("Rewards of every kind and number find their picture") {
    Contestant player(Progress::AfterWins(Contestant::HuntWins));
    const CascadeEventWindow& window = player.WaitFor<CascadeEventWindow>();

    const struct {
        std::vector<RewardItemInfo> Rewards;
        const char* AsIcon;
        const char* AsPrize;
    } cases[] = {{{SomeCoins}, "1500", "1500"},
                 {{CandleForADay}, "1d", "∞"},
                 {{LivesForAnHour}, "1h", "1h"},
                 {{TwoClues, TwoClues, LivesForAnHour, SomeCoins}, "", "1500|2|2|1h"},
                 {std::vector(5, TwoClues), "", "2|2|2|2"}};
    for (const auto& test : cases) {
        const RewardPackInfo pack = PackOf(test.Rewards);
        window.ProgressBarRewardView->SetupReward(&pack);
        window.RewardBlock->Init(pack);
        CHECK(ShownOn(*window.ProgressBarRewardView) == test.AsIcon);
        CHECK(ShownOn(*window.RewardBlock) == test.AsPrize);
    }

    // The views of a tournament with combos, which no shipped window holds
    const auto row = Engine::SceneObject::Create("Row");
    const auto byKind = row->AddComponent<ComboLeaderboardEntryRewardsView>();
    for (int i = 0; i < 3; ++i)
        byKind->RewardItemIcons.push_back(
            window.ProgressBarRewardView->Owner().Copy(row)->GetComponent<CascadeEventRewardView>());
    const std::vector rewards{TwoClues, SomeCoins, TwoClues};
    byKind->Init(&rewards);
    CHECK(ShownOn(*byKind->RewardItemIcons[0]) == "1500");
    CHECK(byKind->RewardItemIcons[1]->Owner().Find("Gift")->IsActiveInHierarchy());
    CHECK(!byKind->RewardItemIcons[2]->Owner().IsActive());

    const auto hint = Engine::SceneObject::Create("Hint")->AddComponent<TournamentHintView>();
    hint->ComboTexts = {hint->Owner().AddComponent<Engine::Text>()};
    hint->Init();
    CHECK(ShownOn(*hint) == "Combo x3");
}
