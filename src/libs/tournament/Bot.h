#pragma once

#include <vector>

#include "libs/tournament/TournamentState.h"

namespace Runtime {
class Random;
}

namespace QL {

/// A simulated opponent. The times at which it plays a level follow from its seed and the tournament's start
/// and end, so they are the same after every restart; its saved record keeps how far it has come.
class Bot {
public:
    /// Both records must outlive it. A bot that has never played gets its head start.
    Bot(BotState& state, const BotsBehaviourState& behaviour);

    const std::optional<LeaderboardEntityName>& Name() const { return _state.Name; }
    int32_t InitLevelIndex() const { return _state.InitLevelIndex; }
    float MinSkill() const { return _state.MinSkill; }
    float MaxSkill() const { return _state.MaxSkill; }
    int32_t DailyMinLevels() const { return _state.DailyMinLevels; }
    int32_t DailyMaxLevels() const { return _state.DailyMaxLevels; }
    int32_t RandomSeed() const { return _state.RandomSeed; }
    float BotLevelTimeMin() const { return _behaviour.BotLevelTimeMin; }
    float BotLevelTimeMax() const { return _behaviour.BotLevelTimeMax; }
    const std::vector<int32_t>& MaxPointsPerLevel() const { return _behaviour.MaxPointsPerLevel; }
    /// Ascending.
    const std::vector<Runtime::DateTime>& PlayTimes() const { return _playTimes; }

    /// Plays the levels whose time lies before that moment, and gives the score.
    float GetScoreCount(Runtime::DateTime time, int32_t playerPrestigeLevel);
    float GetScoreCount(Runtime::DateTime time, int32_t playerPrestigeLevel, float& previousScore);

private:
    void CalculatePlayTimes();
    void TryFirstPlay();
    void PlayLevel(Runtime::Random& random, int32_t prestigeLevel);
    int32_t CalculatePrestigeLevel(int32_t playerPrestigeLevel) const;
    /// At the beginning of the seed's sequence.
    Runtime::Random NewRandom() const;

    BotState& _state;
    const BotsBehaviourState& _behaviour;
    std::vector<Runtime::DateTime> _playTimes;
};

}  // namespace QL
