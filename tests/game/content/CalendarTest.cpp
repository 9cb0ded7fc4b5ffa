#include <algorithm>

#include "ShippedConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/live_events/CascadeEventConfig.h"
#include "game/config/live_events/PrestigeLeaderboardConfig.h"
#include "game/config/live_events/TournamentConfig.h"
#include "libs/cascade_event/CascadeEventInfo.h"

using namespace Rerorod;

namespace {

template <class Config>
std::vector<QL::CascadeEventInfo> ShippedEvents(const std::string& name) {
    return ReadShipped<Config>("Events/" + name).CascadeEventEventRootInfo->EventInfos;
}

int WinsDuring(const QL::CascadeEventInfo& event) {
    constexpr int winsADay = 5;
    return event.GetDuration().Span.Days() * winsADay;
}

}  // namespace

TEST_CASE("Something is on every day through 2035") {
    const auto hunts = ShippedEvents<CascadeEventConfig>("CascadeEventConfig");
    const auto cups = ShippedEvents<TournamentConfig>("TournamentConfig");
    const auto races = ReadShipped<PrestigeLeaderboardConfig>("Events/PrestigeLeaderboardConfig").Events;
    for (Runtime::DateTime day(2026, 12, 26); day.Year() <= 2035; day = day.AddDays(1)) {
        const auto lastsAllDay = [&](const auto& event) {
            return event.StartTime <= day && day.AddDays(1) <= event.EndTime;
        };
        const bool isOn = std::ranges::any_of(hunts, lastsAllDay) || std::ranges::any_of(cups, lastsAllDay);
        REQUIRE_MESSAGE((isOn && std::ranges::any_of(races, lastsAllDay)), day.ToString());
    }
}

TEST_CASE("Five wins a day finish every tournament") {
    for (const QL::CascadeEventInfo& cup : ShippedEvents<TournamentConfig>("TournamentConfig")) {
        int tiles = 0;
        for (const QL::CascadeEventStageInfo& stage : cup.StageInfos) tiles += stage.RequiredItems;
        REQUIRE_MESSAGE(tiles <= WinsDuring(cup), cup.Id, " is too short: it needs ", tiles, " wins");
    }
}

TEST_CASE("Five wins a day finish every letter hunt, at whatever level it finds the player") {
    const auto hunts = ShippedEvents<CascadeEventConfig>("CascadeEventConfig");
    const auto patterns = ReadShipped<CascadeEventPatternConfig>("Events/CascadeEventPatternConfig")
                              .CascadeEventPatternRootInfo.PatternInfos;
    std::vector<std::string> phrases;
    const auto config = ReadShipped<GameLevelsConfig>("Balance/GameLevelsConfig_en");
    for (const auto& level : config.KitchenLevelInfo.Levels) phrases.push_back(level.Phrases.at(0).PhraseRaw);
    for (size_t i = 0; i < hunts.size(); ++i) {
        // The patterns repeat, so that each meets every part of the game.
        size_t next = i;
        int wins = 0;
        int items = 0;
        for (size_t stage = 0; stage < hunts[i].StageInfos.size(); ++stage) {
            const char letter = patterns.at(i).StageInfos.at(stage).Letter.at(0);
            for (items -= hunts[i].StageInfos[stage].RequiredItems; items < 0 && wins < 1000; ++wins)
                items += static_cast<int>(std::ranges::count(phrases[next++ % phrases.size()], letter));
        }
        REQUIRE_MESSAGE(wins <= WinsDuring(hunts[i]), hunts[i].Id, " is too short: it needs ", wins, " wins");
    }
}
