#pragma once

#include <optional>
#include <vector>

#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/state/BaseManager.h"

namespace Rerorod {

/// Values for one kitchen level that take the place of those in its config. They stay empty until somebody
/// sets them.
class LevelParamsManager : public BaseManager {
public:
    explicit LevelParamsManager(const LevelId&) { Name = "LevelParamsManager"; }

    /// How long the level lasts.
    QL::TimeDelta Timer;
    /// How long each visitor waits.
    QL::TimeDelta Wait;
    std::optional<std::vector<LevelOrderInfo>> Orders;
    /// Seconds between visitors, used in turn.
    std::optional<std::vector<float>> Spawns;
};

}  // namespace Rerorod
