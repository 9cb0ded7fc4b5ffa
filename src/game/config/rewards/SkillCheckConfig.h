#pragma once

#include <vector>

#include "game/basics/enums/LevelEnums.h"
#include "game/config/BaseConfig.h"

namespace Rerorod {

/// By how much the coins are multiplied when the wheel stops at the position.
struct SkillCheckReward {
    SkillCheckPosition Position = SkillCheckPosition::Max;
    float MultValue = 0;
};

/// The wheel's factors from a level and a number of coins on.
struct MultiplicationInfo {
    int32_t MinCoinsForMult = 0;
    int32_t StartLevel = 0;
    std::vector<SkillCheckReward> MultiplicationRewards;
};

/// The wheel that can multiply the coins of a won level. Of the entries that apply, the one for the most
/// coins is used.
struct SkillCheckConfig : BaseConfig {
    std::vector<MultiplicationInfo> MultiplicationInfos;
};

/// How the wheel names its factors.
struct MultiplicationInfoVisual {
    Rerorod::AccuracyGameVisualType AccuracyGameVisualType = Rerorod::AccuracyGameVisualType::Mult;
};

}  // namespace Rerorod
