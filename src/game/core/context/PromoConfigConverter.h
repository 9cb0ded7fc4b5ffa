#pragma once

#include <string>
#include <vector>

#include "game/config/live_events/ExternalPromoConfig.h"

namespace Rerorod {

/// An invitation in the form that the cross-promotion library takes: durations as "1.00:00:00".
struct PromoInfo {
    std::string PromoId;
    std::string PromoProject;
    std::string AppsFlyerUrl;
    std::string Reward;
    int32_t MinLevel = 0;
    std::string Duration;
    std::string TimeoutToNextPromo;
    std::vector<std::string> Platforms;
    Rerorod::PromoType PromoType = Rerorod::PromoType::Install;
};

struct PromoConfig {
    std::vector<PromoInfo> Promos;
};

struct PromoConfigConverter {
    /// The rewards stay with the game: the library only tells when one is due.
    static PromoConfig ConvertToSubmoduleConfig(const ExternalPromoConfig& config);
};

}  // namespace Rerorod
