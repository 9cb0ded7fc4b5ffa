#include "libs/tournament/BotsSystem.h"

#include <algorithm>

namespace QL {

void BotsSystem::UpdateConfig(std::shared_ptr<const BotsSettingsInfo> settings,
                              std::shared_ptr<const BotNamesInfo> names) {
    _settings = std::move(settings);
    _namesGenerator.UpdateConfig({_settings, _settings ? &_settings->BotsNamingInfo : nullptr},
                                 std::move(names));
}

void BotsSystem::LoadState(std::shared_ptr<BotsState> state) {
    _bots.clear();
    _state = std::move(state);
}

void BotsSystem::GenerateBots(const std::string& groupName, int32_t maxBotsCount,
                              Runtime::DateTime eventStartTime, Runtime::DateTime eventEndTime,
                              int32_t playerPrestigeLevel) {
    if (!_settings) return _log(LogType::Error, "BotsSystem.GenerateBots: settingsInfo is null");
    if (!_state) return _log(LogType::Error, "BotsSystem.GenerateBots: botsState is null");
    const auto group = std::ranges::find(_settings->GroupsInfo, groupName, &BotGroupInfo::Name);
    if (group == _settings->GroupsInfo.end())
        return _log(LogType::Error, "BotsSystem.GenerateBots: Group '" + groupName + "' not found");

    _bots.clear();
    _state->Bots.clear();
    const BotBehaviorInfo& info = _settings->BehaviorInfo;
    BotsBehaviourState& behaviour = _state->BotsBehaviourState.emplace();
    behaviour.BotLevelTimeMin = static_cast<float>(info.MinBotLevelTime);
    behaviour.BotLevelTimeMax = static_cast<float>(info.MaxBotLevelTime);
    behaviour.EventStartTime = eventStartTime;
    behaviour.EventEndTime = eventEndTime;
    behaviour.InitPlayerPrestigeLevel = playerPrestigeLevel;
    for (const BotBehaviorLevelInfo& level : info.Levels)
        behaviour.MaxPointsPerLevel.push_back(level.MaxPointsPerLevel);

    for (const BotInfo& kind : group->Bots) AddBots(kind, maxBotsCount);
    ActiveBots();
    SetupBotsNames();
}

void BotsSystem::AddBots(const BotInfo& kind, int32_t maxBotsCount) {
    Runtime::Random& random = Runtime::Random::Shared();
    for (int32_t i = 0; i < kind.GroupSize && std::ssize(_state->Bots) < maxBotsCount; ++i) {
        BotState& bot = _state->Bots.emplace_back();
        bot.InitLevelIndex = random.Next(_settings->BehaviorInfo.BotMaxInitLevelProgress);
        bot.RandomSeed = random.Next(INT32_MAX);
        bot.DailyMinLevels = kind.DailyMinLevels;
        bot.DailyMaxLevels = kind.DailyMaxLevels;
        bot.MinSkill = kind.MinSkill;
        bot.MaxSkill = kind.MaxSkill;
    }
}

void BotsSystem::SetupBotsNames() {
    std::vector<BotState>& bots = _state->Bots;
    const std::vector<LeaderboardEntityName> names =
        _namesGenerator.GetNames(static_cast<int32_t>(bots.size()));
    for (size_t i = 0; i < bots.size(); ++i) {
        if (i < names.size()) {
            bots[i].Name = names[i];
        } else {
            _log(LogType::Error,
                 Runtime::Format(
                     "BotsSystem.SetupBotsNames: LeaderboardEntityName for bot index '{0}' is null", i));
        }
    }
}

std::vector<Bot>& BotsSystem::ActiveBots() {
    if (!_state) _log(LogType::Error, "BotsSystem.GetOrCreateBots: botsState is null");
    if (!_bots.empty() || !_state || !_state->BotsBehaviourState) return _bots;
    const BotsBehaviourState& behaviour = *_state->BotsBehaviourState;
    for (BotState& bot : _state->Bots) _bots.emplace_back(bot, behaviour);
    if (!_bots.empty() && behaviour.MaxPointsPerLevel.empty())
        _log(LogType::Error, "BotsSystem.GetOrCreateBots: there are no levels, so bots earn no points");
    return _bots;
}

}  // namespace QL
