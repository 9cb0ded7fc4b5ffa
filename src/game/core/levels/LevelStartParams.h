#pragma once

#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/LevelId.h"

namespace Rerorod {

/// What a level is started with.
struct LevelStartParams {
    Rerorod::LevelId LevelId;
    /// The boosters that the player chose.
    std::vector<BoosterType> ActiveBoosters = {};
    /// The boosters that the player was advised to take; only analytics care.
    std::vector<BoosterType> RecommendedBoosterTypes = {};
    bool FromReplayWindow = false;
};

}  // namespace Rerorod
