#pragma once

#include <cstdint>

#include "game/core/ads/AdPlacementType.h"
#include "runtime/DateTime.h"

namespace Rerorod {

class AdvertisementController;
class GameState;
struct AdvertisementControllerState;
struct PlacementInfo;

/// The rules that a placement must pass before it may show an ad. They are asked in a fixed order, and the
/// first one that objects names the reason. They only read.
class AdPlacementRules {
public:
    AdPlacementRules(const AdvertisementController& ads, const PlacementInfo& placement);

    /// None when all pass.
    AdSkippedReason FirstObjection() const;
    bool AllowsCurrentLevel() const;
    /// The player has had the day's rewarded videos, of all placements together.
    bool IsDayLimitReached() const;

private:
    AdSkippedReason CheckSwitches() const;
    AdSkippedReason CheckPlayer() const;
    AdSkippedReason CheckAdDay() const;
    AdSkippedReason CheckHistory() const;
    AdSkippedReason CheckRunningLevel() const;
    AdSkippedReason CheckGroup() const;
    bool IsTestedInterstitial() const;
    bool AllowsCampaign() const;

    const AdvertisementController& _ads;
    const PlacementInfo& _placement;
    const AdvertisementControllerState& _state;
    const GameState& _game;
    const Runtime::DateTime _now;
};

}  // namespace Rerorod
