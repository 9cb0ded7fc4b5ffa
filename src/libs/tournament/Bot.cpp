#include "libs/tournament/Bot.h"

#include <algorithm>

#include "engine/objects/Console.h"
#include "libs/tournament/TimeLine.h"
#include "ql/core/Collections.h"
#include "runtime/Numbers.h"
#include "runtime/Random.h"

namespace QL {

using Runtime::DateTime;
using Runtime::Random;
using Runtime::TimeSpan;

namespace {

constexpr int32_t MaxPrestigeLevel = 10;
/// Events last for days. When the end of one was mistyped, or is damaged in a save, its bots rest after a
/// year: every start of the game works out all that they play.
constexpr TimeSpan LongestEvent(366 * TimeSpan::TicksPerDay);
/// Shares of a day, in percent; a bot plays the same number of levels in each.
const std::vector<int32_t> DayParts{5, 30, 30, 30, 5};

float DrawBetween(Random& random, float min, float max) {
    return static_cast<float>(min + random.NextDouble() * (max - min));
}

}  // namespace

Bot::Bot(BotState& state, const BotsBehaviourState& behaviour) : _state(state), _behaviour(behaviour) {
    CalculatePlayTimes();
    TryFirstPlay();
}

void Bot::CalculatePlayTimes() {
    const auto drawLevelSeconds = [this](Random& random) {
        return DrawBetween(random, BotLevelTimeMin(), BotLevelTimeMax());
    };
    Random forLevels = NewRandom();
    Random forTimes = NewRandom();
    const DateTime start = _behaviour.EventStartTime;
    const TimeLine event{start, start + std::min(_behaviour.EventEndTime - start, LongestEvent)};
    for (const TimeLine& day : event.Split(TimeSpan(TimeSpan::TicksPerDay))) {
        const auto seconds = static_cast<double>(day.Duration().Ticks / TimeSpan::TicksPerSecond);
        const int32_t possible = Runtime::TruncateToInt32(seconds / drawLevelSeconds(forLevels));
        const int32_t cap = forLevels.Next(DailyMinLevels(), Runtime::SaturatingAdd(DailyMaxLevels(), 1));
        const int32_t levelsInPart = std::min(possible, cap) / static_cast<int32_t>(DayParts.size());
        for (const TimeLine& part : day.Split(DayParts)) {
            const int32_t milliseconds = Runtime::TruncateToInt32(drawLevelSeconds(forTimes) * 1000.0);
            const TimeSpan distance(milliseconds * TimeSpan::TicksPerMillisecond);
            for (const DateTime time : part.GetTimePoints(distance, levelsInPart, forTimes))
                _playTimes.push_back(time);
        }
    }
}

void Bot::TryFirstPlay() {
    if (_state.LastPlayTime != DateTime::MinValue() || _playTimes.empty()) return;
    Random random = NewRandom();
    const int32_t prestigeLevel = CalculatePrestigeLevel(_behaviour.InitPlayerPrestigeLevel);
    for (int32_t level = 0; level < InitLevelIndex(); ++level) PlayLevel(random, prestigeLevel);
    _state.LastPlayTime = _playTimes.front().AddSeconds(-1);
}

float Bot::GetScoreCount(DateTime time, int32_t playerPrestigeLevel) {
    float previousScore = 0;
    return GetScoreCount(time, playerPrestigeLevel, previousScore);
}

float Bot::GetScoreCount(DateTime time, int32_t playerPrestigeLevel, float& previousScore) {
    previousScore = _state.CurrentScore;
    Random random = NewRandom();
    const int32_t prestigeLevel = CalculatePrestigeLevel(playerPrestigeLevel);
    for (auto next = _playTimes.begin();;) {
        next = std::upper_bound(next, _playTimes.end(), _state.LastPlayTime);
        if (next == _playTimes.end() || *next >= time) break;
        PlayLevel(random, prestigeLevel);
        _state.LastPlayTime = *next;
    }
    if (_state.CurrentScore < previousScore) {
        Engine::Console::Log(Runtime::Format("--- Bot '{0}', prevScore='{1}', curScore='{2}' ---",
                                             Name() ? Name()->BaseFormat : "", previousScore,
                                             _state.CurrentScore));
    }
    return _state.CurrentScore;
}

void Bot::PlayLevel(Random& random, int32_t prestigeLevel) {
    const std::vector<int32_t>& levels = MaxPointsPerLevel();
    if (levels.empty()) return;
    const float skill = DrawBetween(random, MinSkill(), MaxSkill());
    const auto points = static_cast<float>(FindByClampIndex(levels, _state.CurrentLevelIndex));
    _state.CurrentScore += (1 + 0.1f * static_cast<float>(prestigeLevel)) * (skill * points);
    // The first level is played once, the others round and round.
    const auto repeated = static_cast<int32_t>(levels.size()) - 1;
    _state.CurrentLevelIndex = repeated > 0 ? _state.CurrentLevelIndex % repeated + 1 : 0;
}

int32_t Bot::CalculatePrestigeLevel(int32_t playerPrestigeLevel) const {
    return std::clamp(Runtime::SaturatingAdd(playerPrestigeLevel, NewRandom().Next(-1, 2)), 0,
                      MaxPrestigeLevel);
}

Random Bot::NewRandom() const {
    return Random(static_cast<uint32_t>(RandomSeed()));
}

}  // namespace QL
