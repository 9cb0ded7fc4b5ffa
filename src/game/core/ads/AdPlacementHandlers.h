#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/config/rewards/RewardItemInfo.h"
#include "runtime/DateTime.h"

/// What some placements do beyond showing their ad. The AdvertisementManager holds one of each.
namespace Rerorod {

/// Without a window, together with whatever else waits on the general track.
void GrantAdReward(const std::vector<RewardItemInfo>& reward, const std::string& source);

class IAdPlacementHandler {
public:
    virtual ~IAdPlacementHandler() = default;
    virtual void Init() {}
    virtual void DeInit() {}
};

/// A placement whose reward is handed over in a window.
class RewardWindowPlacementHandler : public IAdPlacementHandler {
public:
    void ShowRewardWindow() const;
};

/// The chest on the main screen.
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

class AdBreakRewardPlacementHandler : public RewardWindowPlacementHandler {};

/// The coins of a level once more.
class DoubleRewardPlacementHandler : public IAdPlacementHandler {
public:
    void OnDoubleRewardAdComplete(bool success, int32_t addCurrencyAmount) const;
};

}  // namespace Rerorod
