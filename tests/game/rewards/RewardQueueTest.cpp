/*
 * Checks how rewards are summed, queued, collected and worked out for a level. Pending rewards lie
 * on tracks in the state and are given by CollectAllPendingRewards, which sends RewardCollected;
 * the cases listen to that event and then look at coins, lives and boosters. Where a whole game is
 * needed, a Player starts from prepared progress or with rewards already waiting.
 */
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "game/basics/enums/LevelEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/RewardInfoProvider.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/state/GameState.h"
#include "ql/core/EventManager.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"
#include "support/Room.h"

using namespace Rerorod;

using enum RewardItemType;
using Room::Coins;

namespace {

// Notes the source of each item collected while it lives. It is subscribed by its own address, so
// it must stay where it was made.
struct CollectedSources {
    std::vector<std::string> Sources;
    // Runs once, at the next event, to let a case act in the middle of a collection.
    std::function<void()> Then;

    CollectedSources() {
        QL::EventManager::Subscribe<RewardCollected>(nullptr, {this, &CollectedSources::Hear});
    }
    // Names the same object and method as the constructor did; a subscription left behind would
    // call into a dead object.
    ~CollectedSources() { QL::EventManager::Unsubscribe<RewardCollected>({this, &CollectedSources::Hear}); }
    void Hear(const RewardCollected& event) {
        for (const auto& item : event.Items) Sources.push_back(item->Source);
        // The hook is emptied before it is called, so an event sent from inside it cannot run it
        // again.
        if (Then) std::exchange(Then, nullptr)();
    }
};

}  // namespace

TEST_CASE("Sums of rewards hold each kind once, and nothing that is empty") {
    const QL::TimeDelta hour = QL::TimeDelta::FromHours(1);
    // The coins add up to 5 + 7 = 12, the two hours of endless lives become one entry, and the
    // booster of amount 0 is dropped: three kinds remain.
    const auto sum = SumRewards(
        {Coins(5), {"Lives", EndlessEnergy, 60, hour}},
        {{"Prestige", Currency, 1}, Coins(7), {"Nothing", Booster, 0}, {"Lives", EndlessEnergy, 60, hour}});
    REQUIRE(sum.size() == 3);
    CHECK(GetRewardItem(sum, CurrencyType::Soft)->Value == 12);
    CHECK(GetRewardItem(sum, CurrencyType::Prestige)->Value == 1);
    // The multiplier applies to the duration as well: 1 + 1 hours, doubled, are 4.
    CHECK(GetRewardItem(MultiplyRewards(sum, 2), EndlessEnergy)->Duration == QL::TimeDelta::FromHours(4));

    const auto shared = std::make_shared<RewardItemInfo>(Coins(5));
    RewardItem item(shared);
    // The override belongs to the item. The info may be shared with others and keeps its 5.
    item.OverrideValue(9);
    CHECK(item.Value() == 9);
    CHECK(shared->Value == 5);
}

TEST_CASE("Rewards wait apart, are shown as a sum, and are given in their order") {
    Player player(Progress::AfterWins(3));
    RewardsController& rewards = *player.State().RewardsController;
    rewards.AddPendingRewards({}, "nothing");
    CHECK_FALSE(rewards.HasPendingRewards());
    rewards.AddPendingRewards({Coins(10)}, "first");
    rewards.AddPendingRewards({Coins(5)}, "second");
    rewards.AddPendingRewards({Coins(1000)}, "iap", RewardsTrack::AllPurchases);
    // The two groups on the usual track are shown as one item of 10 + 5; the 1000 wait on the
    // track of purchases and are left out.
    REQUIRE(rewards.GetAllPendingRewards().size() == 1);
    CHECK(rewards.GetAllPendingRewards()[0]->Value() == 15);

    CollectedSources heard;
    // Adds a reward while the first event is being handled. It must neither be lost nor join the
    // collection under way: 15 coins are given and the 100 still wait.
    heard.Then = [&] { rewards.AddPendingRewards({Coins(100)}, "meanwhile"); };
    rewards.CollectAllPendingRewards();
    CHECK(heard.Sources == std::vector<std::string>{"first", "second"});
    CHECK(Room::CoinsOwned() == 15);
    CHECK(rewards.GetAllPendingRewardInfos().at(0).Value == 100);
    CHECK(rewards.HasPendingRewards(RewardsTrack::AllPurchases));
}

TEST_CASE("A reward of an unknown type costs no other, and nothing is given twice") {
    Player player(Room::Waiting({Coins(10), {"Gems", Unknown, 3}, {"LetterClue", Booster, 2}}),
                  {.ExpectedErrors = {"'Gems' of unknown type"}});
    // At least 2, since the player may own clues besides the reward. The exact number is kept to
    // compare after the restart, where a reward still in the queue would raise it.
    const int clues = player.State().BoostersController->GetBoosterAmount(BoosterType::LetterClue);
    CHECK(clues >= 2);
    player.Restart();
    player.Wait(1);
    CHECK(Room::CoinsOwned() == 10);
    CHECK(player.State().BoostersController->GetBoosterAmount(BoosterType::LetterClue) == clues);
}

TEST_CASE("Times are minutes or a duration, and an endless booster waits for a scene that can start it") {
    Player player(Progress::AfterWins(3));
    GameState& state = player.State();
    const QL::TimeDelta twoHours = QL::TimeDelta::FromHours(2);
    // Without managers no scene can start the endless booster, so its time has to wait as pending.
    state.ManagerResolver.ClearAllManagers();
    // A value other than 0 counts as minutes and wins over the duration; with 0 the duration is
    // used. So the first gives 120 and the second 30 minutes, not 120 again: 150 together.
    state.RewardsController->AddPendingRewards({{"Lives", EndlessEnergy, 0, twoHours},
                                                {"Lives", EndlessEnergy, 30, twoHours},
                                                {"Life", Energy, 2},
                                                {"BookWorm", EndlessBooster, 120, twoHours}},
                                               "test");
    state.RewardsController->CollectAllPendingRewards();
    CHECK(state.EnergyController->GetEndlessEnergyDelta() == QL::TimeDelta::FromMin(150));
    // The five lives of the start and the two given, above the usual maximum.
    CHECK(state.EnergyController->EnergyAmount() == 7);
    CHECK(state.BoostersController->GetEndlessBoosterPendingTime(BoosterType::BookWorm) == twoHours.Span);
}

TEST_CASE("The second helping raises what every level pays, but not a level's own rewards") {
    // The config is edited before the game starts, so that each level pays 15 coins.
    Player player(Progress::AfterWins(3), {.Prepare = [] {
                      EditConfig("Main/RewardsConfig", "<root>", R"(<root><level_reward><rewards>
        <reward name="Soft" type="Currency" value="15"/></rewards></level_reward>)");
                  }});
    const RewardInfoProvider& provider = player.State().RewardsController->RewardInfoProvider;
    LevelInfo level;
    level.RewardInfos = {Coins(100)};
    // The level's own 100 and the general 15.
    CHECK(provider.GetLevelFinishRewardItems(level).at(0).Value == 115);
    player.State().BoostersController->AddEndlessBooster(BoosterType::AdditionalReward,
                                                         Runtime::TimeSpan::FromHours(1), true);
    // Only the general part grows, from 15 to 22 in whole coins; the level's 100 stay as they are.
    CHECK(provider.GetLevelFinishRewardItems(level).at(0).Value == 122);
    CHECK(provider.GetLevelDifficultyRewardItems(DifficultyGrade::Normal).empty());
    CHECK_FALSE(provider.GetLevelDifficultyRewardItems(DifficultyGrade::Hard).empty());
}
