#pragma once

#include <vector>

#include "engine/tasks/Task.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/state/BaseManager.h"

namespace Rerorod {

/// The last step between a play button and the level: it counts the start, shows the interstitial that may be
/// due before it, and starts the level. Presses that come while a start is under way are ignored.
class PlayLevelFlowManager : public BaseManager {
public:
    static constexpr AdPlacementType PlacementType = AdPlacementType::InterstitialLevelStart;

    /// Ends when the level's scene has been asked for, or at once when the level may not start.
    Engine::Task<> TryPlayCurrentLevel(std::vector<BoosterType> selectedBoosters,
                                       std::vector<BoosterType> recommendedBoosters,
                                       bool isCalledFromReplayWindow);

private:
    static bool IsInterstitialDue();

    bool _isStarting = false;
};

}  // namespace Rerorod
