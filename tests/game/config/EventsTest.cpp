/*
 * Checks how the configs of timed events are read from XML and searched afterwards. Read turns a
 * text into a config object, whose hooks after parsing work out derived values, drop unusable
 * entries and report to the log. The lookups then return pointers into the config's own lists, or
 * null when nothing fits. A bad value is logged and parsing goes on, while a missing required
 * attribute throws.
 */
#include "ReadConfig.h"
#include "game/config/live_events/BaseEventConfig.h"
#include "game/config/live_events/CascadeEventConfig.h"
#include "game/config/live_events/PrestigeLeaderboardConfig.h"
#include "game/config/live_events/TournamentConfig.h"
#include "libs/cascade_event/CascadeEventInfo.h"
#include "libs/tournament/BotsSettingsInfo.h"
#include "runtime/Exception.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

TEST_CASE("Places of a leaderboard") {
    const struct {
        const char* Place;
        int32_t Min, Max;
        size_t Errors;
    } cases[] = {{"3", 3, 3, 0},  {" 4 - 10 ", 4, 10, 0}, {"10-4", 10, 4, 0}, {"1-2-3", 0, 0, 1},
                 {"-5", 0, 0, 1}, {"first", 0, 0, 1},     {"1-", 0, 0, 1}};
    LogRecorder log;
    for (const auto& [place, min, max, errors] : cases) {
        CAPTURE(place);
        LeaderboardReward reward;
        reward.PlaceRaw = place;
        // The hook is called by hand because the object was filled without a parser. Take empties
        // the log, so each row counts its own errors.
        reward.OnAfterParsing();
        CHECK(reward.MinPlace == min);
        CHECK(reward.MaxPlace == max);
        CHECK(log.Take().size() == errors);
    }

    const auto table = Read<LeaderboardRewardsInfo>(R"(<x><leaderboard_reward place="1"/>
        <leaderboard_reward place="4-10"><rewards><reward value="7"/></rewards></leaderboard_reward></x>)");
    REQUIRE(table.GetRewards(7));
    CHECK(table.GetRewards(7)->at(0).Value == 7);
    // An empty list and null differ: place 1 has a row that gives nothing, while 3 and 11 lie in
    // no row.
    CHECK(table.GetRewards(1)->empty());
    CHECK(!table.GetRewards(3));
    CHECK(!table.GetRewards(11));
}

TEST_CASE("Events find their rewards by name, the first of equal ones") {
    LogRecorder log;
    const auto tournament = Read<TournamentConfig>(R"(<root>
        <rewards><reward_pack name="a"/><reward_pack name="b"/><reward_pack name="a"/></rewards>
        <leaderboard_rewards name="default"/></root>)");
    CHECK(log.Take() == Texts{"Error: TournamentConfig: duplicate reward entries found: 'a'"});
    // Compares addresses, since equal names would not tell the first "a" from the third entry.
    // Both stay in the list, and the duplicate is merely reported.
    CHECK(tournament.FindRewardPackWithName("a") == &tournament.RewardInfos[0]);
    CHECK(tournament.FindLeaderboardRewardsInfo("default") == &tournament.LeaderboardRewardsInfo[0]);
    CHECK(!tournament.FindRewardPackWithName("c"));
    CHECK(!tournament.FindRewardPackWithName(""));

    const auto prestige = Read<PrestigeLeaderboardConfig>(R"(<root>
        <events><event event_id="1" start_time="2027-01-02" end_time="2027-01-03 12-00"/>
                <event start_time="2027-01-02" rewards="none"/></events>
        <leaderboard_rewards name="default"/></root>)");
    REQUIRE(prestige.Events.size() == 2);
    // A date without a time means midnight, so the span is 24 + 12 = 36 hours. An event without an
    // end has the length zero.
    CHECK(prestige.Events[0].GetDuration() == QL::TimeDelta::FromHours(36));
    CHECK(prestige.Events[1].GetDuration().IsZero());
    // An event that names no rewards gets the table called "default"; one that names an unknown
    // table gets null and does not fall back.
    CHECK(prestige.GetRewardsInfo(prestige.Events[0]) == &prestige.LeaderBoardPrestigeRewardsInfo[0]);
    CHECK(!prestige.GetRewardsInfo(prestige.Events[1]));

    CHECK_THROWS_AS(Read<LeaderboardReward>("<x/>"), Runtime::ArgumentNullException);
    CHECK_THROWS_AS(Read<TournamentConfig>("<root><leaderboard_rewards/></root>"),
                    Runtime::ArgumentNullException);
}

TEST_CASE("A stage has no rewards beyond its end") {
    LogRecorder log;
    // A sub-stage at exactly the 10 items of its stage still counts. The one at 12 could not be
    // reached, so it is removed and logged once.
    const auto stage = Read<QL::CascadeEventStageInfo>(R"(<stage required_items="10">
        <sub_stage required_items="5"/><sub_stage required_items="10"/><sub_stage required_items="12"/></stage>)");
    CHECK(stage.SubStageInfos.size() == 2);
    CHECK(log.Take().size() == 1);
}

TEST_CASE("Every opponent has a gender") {
    const auto names =
        Read<QL::BotNamesInfo>(R"(<x><names><name name="Ann" gender="F"/><name name="Sam"/></names>
        <nicknames><name name="Owl"/></nicknames></x>)");
    CHECK(names.Names.at(0).Gender == "F");
    // A missing gender is filled in with some value, so just its presence is checked; a given one
    // is kept.
    CHECK(!names.Names.at(1).Gender.empty());
    CHECK(!names.Nicknames.at(0).Gender.empty());
}

namespace {

// Inherits its whole content. The description names the root element and passes on to the members
// of the base, without which min_level and the events would not be read.
struct RaceConfig : Rerorod::BaseEventConfig<Rerorod::PrestigeEventInfo> {};
DESCRIBE(RaceConfig, "Test.RaceConfig") {
    type.config("root");
    RaceConfig::DescribeMembers(type);
}

}  // namespace

TEST_CASE("A list of events needs no members of its own") {
    const auto config =
        Read<RaceConfig>(R"(<root min_level="7"><events><event event_id="spring"/></events></root>)");
    CHECK(config.MinimumLevel == 7);
    CHECK(config.Events.at(0).Id == "spring");
}
