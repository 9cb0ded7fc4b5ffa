#pragma once

#include <cstdint>

#include "game/core/ads/placements/IAdPlacementHandler.h"

namespace Rerorod {

/// The placement that gives the coins of a level once more.
class DoubleRewardPlacementHandler : public IAdPlacementHandler {
public:
    void OnDoubleRewardAdComplete(bool success, int32_t addCurrencyAmount) const;
};

}  // namespace Rerorod
