#pragma once

#include <optional>
#include <string>
#include <vector>

#include "libs/tournament/LeaderboardEntityName.h"
#include "runtime/DateTime.h"

/// What a tournament against simulated opponents, the bots, keeps between two runs.
namespace QL {

/// A bot plays by its seed: it comes out the same after each restart.
struct BotState {
    int32_t InitLevelIndex = 0;  // levels that it was given as a head start
    float MinSkill = 0;
    float MaxSkill = 0;
    int32_t DailyMinLevels = 0;
    int32_t DailyMaxLevels = 0;
    int32_t RandomSeed = 0;
    float CurrentScore = 0;
    int32_t CurrentLevelIndex = 0;
    Runtime::DateTime LastPlayTime;
    std::optional<LeaderboardEntityName> Name;
};

struct BotsBehaviourState {
    float BotLevelTimeMin = 0;  // seconds
    float BotLevelTimeMax = 0;
    Runtime::DateTime EventStartTime;
    Runtime::DateTime EventEndTime;
    int32_t InitPlayerPrestigeLevel = 0;
    std::vector<int32_t> MaxPointsPerLevel;
};

struct BotsState {
    std::optional<QL::BotsBehaviourState> BotsBehaviourState;
    std::vector<BotState> Bots;
};

struct TournamentState {
    static constexpr size_t MaxPlacesCount = 3;

    int32_t CurrentPlayerScore = 0;
    QL::BotsState BotsState;
    std::optional<std::string> CurrentGroup;
    std::optional<std::string> PreviousGroup;
    Runtime::DateTime LastPlayingTime;
    std::vector<int32_t> LastPlaces;  // of the player, oldest first

    void LogPlace(int32_t place);
};

}  // namespace QL
