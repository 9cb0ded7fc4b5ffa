#pragma once

#include "ql/docs/TimeDelta.h"

namespace Rerorod {

/// How many lives there are, how they come back by themselves, and what it costs to fill them up at once.
struct EnergyInfo {
    int32_t AllLivesPrice = 0;
    int32_t MaxEnergy = 0;
    QL::TimeDelta EnergyRestoreTime;
    int32_t AddEnergyAmount = 0;

    /// Throws an ArgumentException when there would be no lives, or they came back in no time, or never.
    void OnAfterParsing();
};

/// Lives for coins, or for a watched ad.
struct EnergyPackageInfo {
    int32_t EnergyAmount = 0;
    int32_t Price = 0;
    bool Ads = false;
};

}  // namespace Rerorod
