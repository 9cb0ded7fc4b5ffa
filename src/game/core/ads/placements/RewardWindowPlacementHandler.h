#pragma once

#include "game/core/ads/placements/IAdPlacementHandler.h"

namespace Rerorod {

/// A placement whose reward is handed over in a window.
class RewardWindowPlacementHandler : public IAdPlacementHandler {
public:
    void ShowRewardWindow() const;
};

class AdBreakRewardPlacementHandler : public RewardWindowPlacementHandler {};

}  // namespace Rerorod
