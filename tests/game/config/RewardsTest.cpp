#include <set>

#include "ReadConfig.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/rewards/RewardPools.h"
#include "game/config/rewards/RewardsConfig.h"
#include "ql/core/LogRecorder.h"
#include "runtime/Random.h"

using namespace Rerorod;

static RewardItemInfo Coins(int32_t value) {
    return {.Name = "Soft", .Type = RewardItemType::Currency, .Value = value};
}
static RewardItemInfo Booster(const char* name, int32_t value = 1) {
    return {.Name = name, .Type = RewardItemType::Booster, .Value = value};
}

TEST_CASE("A reward that lasts for a time tells its minutes as value") {
    CHECK(Read<RewardItemInfo>(R"(<x value="5" duration="1h 30m"/>)").Value == 90);
    CHECK(Read<RewardItemInfo>(R"(<x value="5" duration="59s"/>)").Value == 0);
    CHECK(Read<RewardItemInfo>(R"(<x value="5"/>)").Value == 5);
}

TEST_CASE("Rewards are added and multiplied") {
    LogRecorder log;
    RewardItemInfo reward = Coins(50);
    reward.Duration = QL::TimeDelta::FromMin(30);
    reward.Append(reward);
    CHECK(reward.Value == 100);
    CHECK(reward.Duration == QL::TimeDelta::FromHours(1));
    CHECK(log.Take().empty());

    reward.Append(Booster("Soft"));
    CHECK(reward.Value == 100);
    CHECK(log.Take().size() == 1);

    reward.Multiply(3);
    CHECK(reward.Value == 300);
    CHECK(reward.Duration == QL::TimeDelta::FromHours(3));
    reward.Value = 3;
    reward.Multiply(0.5f);
    CHECK(reward.Value == 1);
    CHECK(reward.Duration == QL::TimeDelta::FromMin(90));

    reward.Value = 2'000'000'000;
    reward.Multiply(2);
    CHECK(reward.Value > 0);
}

TEST_CASE("A pool draws by weight, each reward once and other kinds first") {
    const auto draw = [](const char* pool) {
        std::multiset<std::string> names;
        for (const RewardItemInfo& reward : Read<MultipleRewardPool>(pool).GetRewards()) {
            names.insert(reward.Name);
        }
        return names;
    };
    using Names = std::multiset<std::string>;
    constexpr const char* TwoAlike = R"(<pool reward_count="2">
        <reward type="Booster" name="A" weight="100"/><reward type="Booster" name="A" weight="100"/>
        <reward type="Booster" name="B" weight="1"/></pool>)";
    LogRecorder log;
    Runtime::Random::Shared().Reseed(7);

    int heavy = 0;
    for (int i = 0; i < 1000; ++i) {
        const Names drawn =
            draw(R"(<pool><reward name="A" weight="3"/><reward name="B" weight="1"/></pool>)");
        REQUIRE(drawn.size() == 1);
        heavy += static_cast<int>(drawn.count("A"));
    }
    CHECK(heavy > 700);
    CHECK(heavy < 800);

    for (int i = 0; i < 50; ++i) CHECK(draw(TwoAlike) == Names{"A", "B"});
    CHECK(draw(R"(<pool reward_count="2"><reward type="Booster" name="A" weight="9"/>
                  <reward type="Booster" name="A" weight="1"/></pool>)") == Names{"A", "A"});
    CHECK(draw(R"(<pool reward_count="3"><reward name="A"/><reward name="B"/></pool>)") == Names{"A", "B"});
    CHECK(draw(R"(<pool reward_count="0"><reward name="A" weight="1"/></pool>)").empty());
    CHECK(draw(R"(<pool/>)").empty());
    CHECK(log.Take().empty());

    CHECK(draw(R"(<pool><reward name="A" weight="-1"/></pool>)").empty());
    CHECK(log.Take().size() == 1);
}

TEST_CASE("A pack of coins is one without boosters") {
    const struct {
        std::vector<RewardItemInfo> Rewards;
        int32_t Coins;
        bool IsSoft;
    } cases[] = {
        {{}, 0, false},
        {{Coins(100), Coins(50)}, 100, true},
        {{Booster("BookWorm"), Coins(100)}, 100, false},
        {{{.Name = "Prestige", .Type = RewardItemType::Currency, .Value = 5}}, 0, false},
    };
    for (const auto& [rewards, coins, isSoft] : cases) {
        const RewardPackInfo pack{"pack", rewards};
        CHECK(pack.SoftCurrencyCount() == coins);
        CHECK(pack.IsSoftRewardPack() == isSoft);
    }
}

TEST_CASE("Rewards for winning stand in lists of their own") {
    const auto config = Read<RewardsConfig>(R"(<root>
        <level_reward><rewards><reward value="1"/></rewards></level_reward>
        <difficulty_rewards><difficulty_reward><rewards><reward value="2"/></rewards></difficulty_reward>
        </difficulty_rewards>
        <prestige_reward prestige_round="4"><rewards><reward value="3"/></rewards></prestige_reward></root>)");
    CHECK(config.LevelReward.Rewards.at(0).Value == 1);
    CHECK(config.DifficultyRewards.at(0).Rewards.at(0).Value == 2);
    CHECK(config.DifficultyRewards[0].DifficultyGrade == DifficultyGrade::Normal);
    CHECK(config.PrestigeReward.Rewards.at(0).Value == 3);
    CHECK(config.PrestigeReward.PrestigeRound == 4);
}
