#pragma once

#include <limits>
#include <string>
#include <vector>

#include "game/config/BaseConfig.h"
#include "ql/docs/TimeUtils.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// A part of a test's players. Players are numbered by digits of their device's A/B id, read as a
/// hexadecimal number; a group owns a range of these numbers, both ends included.
struct AbTestGroupInfo {
    std::string Name;
    std::string CohortMinValue;
    std::string CohortMaxValue;
};

struct AbTestInfo {
    std::string Name;
    bool Enabled = false;
    /// With how many finished regular levels a player may enter.
    int32_t MaxUserLevel = std::numeric_limits<int32_t>::max();
    int32_t MinUserLevel = 0;
    /// Which digits of the id count; below 0 the last ones.
    int32_t StartDigit = -1;
    int32_t Length = 1;
    // Unless the document sets them, the origin of time.
    Runtime::DateTime StartTime = QL::TimeUtils::GetOriginTime();
    Runtime::DateTime EndTime = QL::TimeUtils::GetOriginTime();
    std::vector<AbTestGroupInfo> Groups;
    bool StartSinceNewEpisode = false;
};

/// Moves players out of a group that is no longer there.
struct AbTestMigrationInfo {
    std::string OldTestName;
    std::string OldGroupName;
    std::string NewTestName;
    std::string NewGroupName;
    int32_t MinLevel = 0;
    int32_t MaxLevel = std::numeric_limits<int32_t>::max();
};

/// Gives the players of a group another value in some config.
struct AbTestOverrideGroupOverrideInfo {
    std::string ConfigName;
    std::string ConfigVariant;
    /// The path of the value below the config's root element.
    std::string Selector;
    std::string Value;
};

/// Gives the players of a group another variant of a whole config.
struct AbTestConfigReplacementInfo {
    std::string ConfigName;
    std::string OldVariant;
    std::string NewVariant;
};

/// Shows the players of a group the text of another id in place of the source's.
struct AbTestConfigLocaleIdOverrideInfo {
    std::string SourceId;
    std::string ResultId;
};

/// All that is different for the players of an A/B group.
struct AbTestOverrideGroupInfo {
    bool Enabled = true;
    /// The players stay in the group when the test ends.
    bool Persist = false;
    std::vector<AbTestOverrideGroupOverrideInfo> Overrides;
    std::vector<AbTestConfigReplacementInfo> ConfigReplacements;
    std::vector<AbTestConfigLocaleIdOverrideInfo> LocaleIdOverrides;
};

struct AbTestOverrideInfo {
    /// The changes that each group makes, by the group's name.
    Runtime::OrderedMap<std::string, AbTestOverrideGroupInfo> Groups;
};

/// Experiments that show different players different games.
struct AbTestConfig : BaseConfig {
    std::vector<AbTestMigrationInfo> MigrationInfos;
    AbTestOverrideInfo Overrides;
    std::vector<AbTestInfo> TestInfos;
};

}  // namespace Rerorod
