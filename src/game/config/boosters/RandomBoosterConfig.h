#pragma once

#include <vector>

#include "game/config/BaseConfig.h"

namespace Rerorod {

struct RandomBoosterLevelInfo {
    int32_t GlobalLevelIndex = 0;  // counted from 1
    int32_t MaxAdBoostersAmount = 0;
};

struct PrestigeLevelBoostersInfo {
    std::vector<RandomBoosterLevelInfo> AffectedLevels;
};

/// Before which levels the player may get random boosters for watching ads, and how many. A level that is not
/// listed allows none.
struct RandomBoosterConfig : BaseConfig {
    std::vector<RandomBoosterLevelInfo> AffectedLevels;
    Rerorod::PrestigeLevelBoostersInfo PrestigeLevelBoostersInfo;
};

}  // namespace Rerorod
