#pragma once

#include <string>
#include <vector>

#include "game/config/BaseConfig.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "libs/cross_promo/PromoConfig.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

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
    QL::PromoType PromoType = QL::PromoType::Install;
    QL::TimeDelta CrossPromoWindowAutoOpenLoop;
    bool CrossPromoTrigger = false;
};

struct ExternalPromoConfig : BaseConfig {
    std::vector<ExternalPromoInfo> PromoInfos;
};

}  // namespace Rerorod
