#pragma once

#include <memory>
#include <vector>

#include "libs/tournament/BotsSettingsInfo.h"
#include "libs/tournament/LeaderboardEntityName.h"
#include "ql/log/LogCallbacks.h"
#include "runtime/Random.h"

namespace QL {

/// Names bots so that they pass for players: most by two translated parts, a share of them from lists of real
/// names and nicknames.
class BotNamesGenerator {
public:
    static constexpr float MaleNamesPercent = 0.25f;

    explicit BotNamesGenerator(LogCallback log) : _log(std::move(log)) {}

    void UpdateConfig(std::shared_ptr<const BotsNamingInfo> naming,
                      std::shared_ptr<const BotNamesInfo> names);
    /// None without a naming config.
    std::vector<LeaderboardEntityName> GetNames(int32_t count);

private:
    std::vector<LeaderboardEntityName> GetDefaultNames(int32_t count);
    std::vector<BotNameInfo> GetRandomNames(int32_t count, const std::vector<BotNameInfo>& list);

    const LogCallback _log;
    Runtime::Random _random{Runtime::Random::Shared().NextBits()};
    std::shared_ptr<const BotsNamingInfo> _botsNamingInfo;
    std::shared_ptr<const BotNamesInfo> _botNamesInfo;
};

}  // namespace QL
