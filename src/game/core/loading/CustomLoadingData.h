#pragma once

#include "game/events/LevelEvents.h"

namespace Rerorod {

/// How a level came to be started. It travels with the level's load, for the analytics.
struct CustomLoadingData {
    bool IsStartedFromReplayWindow = false;
    Rerorod::RandomBoosterUsage RandomBoosterUsage = Rerorod::RandomBoosterUsage::Unknown;
};

}  // namespace Rerorod
