#pragma once

#include <string>
#include <vector>

#include "game/config/BaseConfig.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

/// What the player has to do for the reward.
enum class PromoType : int32_t { Install, Click };

/// An invitation to try another of our games.
struct ExternalPromoInfo {
    std::string PromoId;
    std::string PromoProject;
    std::string AppsFlyerUrl;
    std::vector<RewardItemInfo> Rewards;
    int32_t MinLevel = 0;
    QL::TimeDelta Duration;
    QL::TimeDelta TimeoutToNextPromo;
    /// Stores, separated by commas.
    std::string Platforms;
    Rerorod::PromoType PromoType = Rerorod::PromoType::Install;
    QL::TimeDelta CrossPromoWindowAutoOpenLoop;
    bool CrossPromoTrigger = false;
};

struct ExternalPromoConfig : BaseConfig {
    std::vector<ExternalPromoInfo> PromoInfos;
};

}  // namespace Rerorod
