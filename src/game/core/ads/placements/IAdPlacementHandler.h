#pragma once

#include <string>
#include <vector>

#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

/// Gives the player an ad's reward, and whatever else waits on the general track, without a window.
void GrantAdReward(const std::vector<RewardItemInfo>& reward, const std::string& source);

/// What a placement does beyond showing its ad. The AdvertisementManager holds one handler of each class.
class IAdPlacementHandler {
public:
    virtual ~IAdPlacementHandler() = default;
    virtual void Init() {}
    virtual void DeInit() {}
};

}  // namespace Rerorod
