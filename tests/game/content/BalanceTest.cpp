#include <algorithm>
#include <cmath>
#include <set>

#include "ShippedConfig.h"
#include "game/config/ConfigUtils.h"
#include "game/config/boosters/BoostersRecommendationsConfig.h"
#include "game/config/boosters/RandomBoosterConfig.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/levels/PrestigeSettingsConfig.h"
#include "game/config/live_events/CascadeEventConfig.h"
#include "game/config/live_events/PrestigeLeaderboardConfig.h"
#include "game/config/live_events/TournamentConfig.h"
#include "game/config/rewards/RewardsConfig.h"
#include "game/config/rewards/SkillCheckConfig.h"
#include "game/config/tutorials/TutorialsConfig.h"
#include "libs/cascade_event/CascadeEventInfo.h"
#include "libs/tournament/BotsSettingsInfo.h"
#include "libs/tournament/BotsSystem.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

static void CheckRewards(const std::vector<RewardItemInfo>& rewards) {
    CHECK(!rewards.empty());
    for (const RewardItemInfo& reward : rewards) {
        CAPTURE(reward.Name);
        CHECK(reward.Type != RewardItemType::Unknown);
        CHECK(reward.Value > 0);
    }
}

static void CheckBots(const std::shared_ptr<const QL::BotsSettingsInfo>& settings) {
    constexpr int32_t Opponents = 49;
    REQUIRE(settings);
    CHECK(!settings->BehaviorInfo.Levels.empty());
    for (const char* name : {"first", "welcome_back", "easy", "medium", "hard"}) {
        CAPTURE(name);
        const QL::BotGroupInfo* group = FindByName(settings->GroupsInfo, name);
        REQUIRE(group);
        int32_t count = 0;
        for (const QL::BotInfo& bot : group->Bots) {
            count += bot.GroupSize;
            CHECK(bot.DailyMinLevels >= 5);  // the day's five parts share them; fewer than one each is none
            CHECK(bot.MinSkill < bot.MaxSkill);
        }
        CHECK(count == Opponents);
    }
}

static void CheckLeaderboard(const LeaderboardRewardsInfo* table) {
    REQUIRE(table);
    for (const LeaderboardReward& reward : table->LeaderBoardPrestigeRewards) CheckRewards(reward.Rewards);
    CHECK(table->GetRewards(1));
}

/// Where several are on, the first in the list begins.
template <class Event>
static void CheckTurns(const std::vector<Event>& events) {
    std::set<std::string> ids = {""};
    for (auto event = events.begin(); event != events.end(); ++event) {
        Runtime::DateTime begin = event->StartTime;
        const auto isOn = [&](const Event& other) {
            return other.StartTime <= begin && begin < other.EndTime;
        };
        for (auto other = events.begin(); (other = std::find_if(events.begin(), event, isOn)) != event;)
            begin = other->EndTime;
        CHECK_MESSAGE(begin < event->EndTime, event->Id,
                      " never begins: no day is left for it by those above it in the list");
        CHECK_MESSAGE(ids.insert(event->Id).second, "'", event->Id,
                      "' is empty or comes twice: an event needs an id of its own");
    }
}

/// Each event has its turn, and its stages name packs that are there.
template <class Config>
static void CheckSchedule(const Config& config) {
    REQUIRE(config.CascadeEventEventRootInfo);
    CheckTurns(config.CascadeEventEventRootInfo->EventInfos);
    for (const QL::CascadeEventInfo& event : config.CascadeEventEventRootInfo->EventInfos) {
        CAPTURE(event.Id);
        CHECK(event.StageInfos.size() >= 4);
        for (const QL::CascadeEventStageInfo& stage : event.StageInfos) {
            if (!stage.RewardId.empty()) CHECK(config.FindRewardPackWithName(stage.RewardId));
            for (const auto& part : stage.SubStageInfos) CHECK(config.FindRewardPackWithName(part.RewardId));
        }
    }
    for (const RewardPackInfo& pack : config.RewardInfos) CheckRewards(pack.Rewards);
}

TEST_CASE("The events that ship fit together") {
    LogRecorder log;
    const auto prestige = ReadShipped<PrestigeLeaderboardConfig>("Events/PrestigeLeaderboardConfig");
    CheckBots(prestige.BotsSettingsInfo);
    CheckTurns(prestige.Events);
    for (const PrestigeEventInfo& event : prestige.Events) CheckLeaderboard(prestige.GetRewardsInfo(event));

    const auto tournament = ReadShipped<TournamentConfig>("Events/TournamentConfig");
    CheckBots(tournament.BotsSettingsInfo);
    CheckSchedule(tournament);
    CheckLeaderboard(tournament.FindLeaderboardRewardsInfo("default"));

    const auto letters = ReadShipped<CascadeEventConfig>("Events/CascadeEventConfig");
    CheckSchedule(letters);
    const auto patterns = ReadShipped<CascadeEventPatternConfig>("Events/CascadeEventPatternConfig");
    const std::vector<QL::CascadeEventInfo>& events = letters.CascadeEventEventRootInfo->EventInfos;
    REQUIRE(patterns.CascadeEventPatternRootInfo.PatternInfos.size() == events.size());
    for (size_t i = 0; i < events.size(); ++i) {
        const CascadeEventPatternInfo& pattern = patterns.CascadeEventPatternRootInfo.PatternInfos[i];
        CHECK(pattern.Id == events[i].Id);
        CHECK(pattern.StageInfos.size() == events[i].StageInfos.size());
    }

    const auto names = ReadShipped<BotNamesConfig>("Events/BotNamesConfig").BotNames;
    REQUIRE(names);
    CHECK(names->Names.size() >= 49);
    CHECK(names->Nicknames.size() >= 20);
    CHECK(log.Take().empty());
}

TEST_CASE("Five wins a day earn a prize against every group, before the prestige rounds and in them") {
    constexpr int32_t Opponents = 49, WinsADay = 5, Tries = 5;
    const auto check = [](const std::shared_ptr<const QL::BotsSettingsInfo>& settings, const auto& event,
                          const LeaderboardRewardsInfo* prizes) {
        REQUIRE((settings && prizes));
        const auto score = static_cast<float>(WinsADay * event.GetDuration().Span.TotalDays());
        for (const QL::BotGroupInfo& group : settings->GroupsInfo) {
            for (const int32_t prestigeLevels : {0, 50}) {  // bots keep up with the player's
                for (int32_t i = 0; i < Tries; ++i) {
                    QL::BotsSystem bots([](QL::LogType, std::string_view) {});
                    bots.UpdateConfig(settings, nullptr);
                    bots.LoadState(std::make_shared<QL::BotsState>());
                    bots.GenerateBots(group.Name, Opponents, event.StartTime, event.EndTime, prestigeLevels);
                    const auto better = std::ranges::count_if(bots.ActiveBots(), [&](QL::Bot& bot) {
                        return std::trunc(bot.GetScoreCount(event.EndTime, prestigeLevels)) > score;
                    });
                    CAPTURE(group.Name);
                    CAPTURE(prestigeLevels);
                    CAPTURE(better);
                    CHECK(prizes->GetRewards(static_cast<int32_t>(better) + 1));
                }
            }
        }
    };
    const auto cups = ReadShipped<TournamentConfig>("Events/TournamentConfig");
    check(cups.BotsSettingsInfo, cups.CascadeEventEventRootInfo->EventInfos.at(0),
          cups.FindLeaderboardRewardsInfo("default"));
    const auto races = ReadShipped<PrestigeLeaderboardConfig>("Events/PrestigeLeaderboardConfig");
    check(races.BotsSettingsInfo, races.Events.at(0), races.GetRewardsInfo(races.Events.at(0)));
}

TEST_CASE("The balance that ships is complete") {
    LogRecorder log;
    const auto rewards = ReadShipped<RewardsConfig>("Main/RewardsConfig");
    CheckRewards(rewards.LevelReward.Rewards);
    for (const DifficultyReward& reward : rewards.DifficultyRewards) CheckRewards(reward.Rewards);
    CheckRewards(rewards.PrestigeReward.Rewards);

    for (const MultiplicationInfo& wheel :
         ReadShipped<SkillCheckConfig>("Main/SkillCheckConfig").MultiplicationInfos) {
        REQUIRE(wheel.MultiplicationRewards.size() == 3);  // one for each place where the wheel can stop
        for (const SkillCheckReward& reward : wheel.MultiplicationRewards) CHECK(reward.MultValue > 1);
    }

    const auto recommendations =
        ReadShipped<BoostersRecommendationsConfig>("Main/BoostersRecommendationsConfig")
            .BoostersRecommendationGroups;
    for (const auto* rules : {&recommendations.StartLevelWindowRecommendationInfo,
                              &recommendations.LoseLevelBoosterWindowRecommendationInfo}) {
        CHECK(!rules->empty());
        for (const BoosterRecommendation& rule : *rules) CHECK(!rule.RecommendedBoosters.empty());
    }

    CHECK(!ReadShipped<RandomBoosterConfig>("Main/RandomBoosterConfig").AffectedLevels.empty());
    CHECK(ReadShipped<PrestigeSettingsConfig>("Main/PrestigeSettingsConfig")
              .Rounds.at(0)
              .Condition->CheckValue(1));
    CHECK(ReadShipped<TutorialsConfig>("Tutorials/TutorialsConfig").Enabled);

    const auto kitchen = ReadShipped<KitchenConfig>("Balance/KitchenConfig_Rido").KitchenBalance;
    REQUIRE(kitchen);
    for (const AliasInfo& dish : kitchen->Aliases) {
        for (const AliasFoodIngredient& food : dish.Foods) CHECK(FindByName(kitchen->Foods, food.Name));
    }
    for (const FoodInfo& food : kitchen->Foods) CHECK(kitchen->UpgradesInfo.GetUpgradeByName(food.Name));
    for (const MachineInfo& machine : kitchen->Machines)
        CHECK(kitchen->UpgradesInfo.GetUpgradeByName(machine.Upgrade));
    CHECK(log.Take().empty());
}

TEST_CASE("The levels that ship can be played in their order") {
    for (const char* document : {"Balance/GameLevelsConfig_en", "Balance/GameLevelsConfig_en_Prestige"}) {
        const auto levels = ReadShipped<GameLevelsConfig>(document).KitchenLevelInfo.Levels;
        CHECK(!levels.empty());
        for (const LevelInfo& level : levels) CHECK(!level.Phrases.empty());
    }
    for (const char* document : {"Balance/CrosswordsConfig", "Balance/CrosswordsConfig_Prestige"}) {
        const auto levels = ReadShipped<CrosswordsConfig>(document).Levels;
        CHECK(!levels.empty());
        for (size_t i = 0; i < levels.size(); ++i)
            CHECK(levels[i].LevelNumber == static_cast<int32_t>(i) + 1);
    }
}
