#pragma once

#include <memory>
#include <string>
#include <vector>

#include "libs/tournament/Bot.h"
#include "libs/tournament/BotNamesGenerator.h"

namespace QL {

/// The opponents of one tournament: makes them from the settings of a group, and brings them back to life
/// from the saved record, which belongs to the host.
class BotsSystem {
public:
    explicit BotsSystem(const LogCallback& log) : _log(log), _namesGenerator(log) {}

    void UpdateConfig(std::shared_ptr<const BotsSettingsInfo> settings,
                      std::shared_ptr<const BotNamesInfo> names);
    void LoadState(std::shared_ptr<BotsState> state);

    /// Replaces all bots. Without settings, a record or such a group it logs why, and the old ones stay.
    void GenerateBots(const std::string& groupName, int32_t maxBotsCount, Runtime::DateTime eventStartTime,
                      Runtime::DateTime eventEndTime, int32_t playerPrestigeLevel);
    std::vector<Bot>& ActiveBots();

private:
    void AddBots(const BotInfo& kind, int32_t maxBotsCount);
    void SetupBotsNames();

    const LogCallback _log;
    BotNamesGenerator _namesGenerator;
    std::shared_ptr<const BotsSettingsInfo> _settings;
    std::shared_ptr<BotsState> _state;
    std::vector<Bot> _bots;
};

}  // namespace QL
