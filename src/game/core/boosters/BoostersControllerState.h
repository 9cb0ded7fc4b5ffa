/*
 * Holds the boosters' plain data: sets and maps keyed by booster type, and two counters that start
 * at zero.
 */
#pragma once

#include "game/basics/enums/RewardEnums.h"
#include "game/core/state/BaseState.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"
#include "runtime/OrderedSet.h"

namespace Rerorod {

struct EndlessBoosterState {
    Runtime::DateTime EndTime;
    Runtime::TimeSpan PendingDuration;  // granted, but not yet running
};

struct BoostersControllerState : BaseState {
    int32_t CfgVer() const override { return 1; }

    Runtime::OrderedSet<BoosterType> PreLevelTutorialBoosters;
    Runtime::OrderedMap<BoosterType, int32_t> BoostersPartsAmount;
    // One entry at most per type, so the end time and the pending span of a booster always travel
    // together.
    Runtime::OrderedMap<BoosterType, EndlessBoosterState> EndlessBoostersState;
    Runtime::OrderedSet<BoosterType> UnlockedBoosters;
    int32_t UsedPostLevelBoosters = 0;
    int32_t TotalSpentForBooster = 0;  // soft currency
};

}  // namespace Rerorod
