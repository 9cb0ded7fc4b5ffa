#include <set>

#include "ReadConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/rewards/RewardPools.h"
#include "game/config/rewards/RewardsConfig.h"
#include "runtime/Random.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

static RewardItemInfo Coins(int32_t value) {
    return {.Name = "Soft", .Type = RewardItemType::Currency, .Value = value};
}
static RewardItemInfo Booster(const char* name, int32_t value = 1) {
    return {.Name = name, .Type = RewardItemType::Booster, .Value = value};
}

TEST_CASE("A reward that lasts for a time tells its minutes as value, or the other way round") {
    CHECK(Read<RewardItemInfo>(R"(<x type="EndlessBooster" value="5"/>)").Duration ==
          QL::TimeDelta::FromMin(5));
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
        RewardPackInfo pack;
        pack.Rewards = rewards;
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

template <class Item>
static bool Is(const RewardItem& item) {
    return dynamic_cast<const Item*>(&item);
}

TEST_CASE("Each reward becomes an item of its own class") {
    using enum RewardItemType;
    const struct {
        RewardItemType Type;
        const char* Name;
        bool (*IsOfClass)(const RewardItem&);
        BoosterType Booster = BoosterType::None;
        CurrencyType Currency = CurrencyType::Unknown;
        size_t Logged = 0;
    } cases[] = {
        {Booster, "BookWorm", Is<BoosterRewardItem>, BoosterType::BookWorm},
        {Booster, "Soft", Is<BoosterRewardItem>, BoosterType::None, CurrencyType::Unknown, 1},
        {Currency, "Prestige", Is<CurrencyRewardItem>, BoosterType::None, CurrencyType::Prestige},
        {Currency, "", Is<CurrencyRewardItem>},
        {Currency, "BookWorm", Is<CurrencyRewardItem>, BoosterType::None, CurrencyType::Unknown, 1},
        {Energy, "", Is<EnergyRewardItem>},
        {EndlessEnergy, "", Is<EndlessEnergyRewardItem>},
        {NoAds, "", Is<NoAdsPackRewardItem>},
        {EndlessBooster, "ClueBonus", Is<EndlessBoosterRewardItem>, BoosterType::ClueBonus},
        {CascadeEvent, "", Is<CascadeEventRewardItem>},
        {Tournament, "Soft", Is<TournamentRewardItem>},
    };
    LogRecorder log;
    std::vector<RewardItemInfo> infos{{.Name = "of no known type"}};
    for (const auto& expected : cases) {
        CAPTURE(expected.Type);
        infos.push_back({.Name = expected.Name, .Type = expected.Type, .Value = 3});
        const auto item = ConvertRewardInfoToRewardItem(std::make_shared<RewardItemInfo>(infos.back()));
        REQUIRE(item);
        CHECK(expected.IsOfClass(*item));
        CHECK(item->BoosterType == expected.Booster);
        CHECK(item->CurrencyType == expected.Currency);
        CHECK(item->Source == "other");
        CHECK(log.Take().size() == expected.Logged);
    }

    const auto items = ConvertRewardInfosToRewardItems(infos, "gift");
    REQUIRE(items.size() == std::size(cases));
    CHECK(items[0]->Source == "gift");
    CHECK(items[0]->ToString() == "Reward: (type: 'Booster', name: 'BookWorm', value: '3')");
    CHECK(items[0]->Equals(RewardItem(std::make_shared<RewardItemInfo>(::Booster("BookWorm", 50)))));
    CHECK(!items[0]->Equals(*items[1]));
}

TEST_CASE("Reward items tell which config they come from") {
    const auto source = [](const std::vector<std::shared_ptr<RewardItem>>& items) {
        return items.at(0)->Source;
    };
    LevelInfo level;
    level.RewardInfos = {Coins(5)};
    CHECK(source(level.RewardItems()) == "level_win");
    CHECK(source(level.GetRewardItems("gift")) == "gift");
    level.Id.LevelType = LevelHandlerType::Prestige;
    CHECK(source(level.RewardItems()) == "live_ops");

    LevelReward won;
    won.Rewards = {Coins(5)};
    CHECK(source(won.LevelFinishRewardItems()) == "level_win");
    DifficultyReward hard;
    hard.Rewards = {Coins(5)};
    CHECK(source(hard.DifficultRewardItems()) == "level_win");

    RewardPackInfo pack;
    pack.Rewards = {Coins(5)};
    CHECK(source(pack.RewardItems()) == "shop");
    pack.Rewards.push_back(Coins(6));
    CHECK(pack.RewardItems().size() == 1);
}
