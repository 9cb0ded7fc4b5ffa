#pragma once

#include "game/core/ads/placements/RewardWindowPlacementHandler.h"
#include "runtime/DateTime.h"

namespace Rerorod {

/// The placement of the chest on the main screen.
class SponsorRewardPlacementHandler : public RewardWindowPlacementHandler {
public:
    void Init() override { TrySetSponsorAdLevel(); }
    void TrySetSponsorAdLevel() const;
    /// When the player's level first allowed the chest.
    Runtime::DateTime UnlockedTime() const;
    /// There is another chest today, but not yet.
    bool IsWaitingNextLevelChestRv() const;
    /// The chest's window grants the reward, so nothing is left to do here.
    void OnSponsorChestAdComplete(bool /*success*/) const {}
};

}  // namespace Rerorod
