#pragma once

#include <string>
#include <vector>

#include "runtime/DateTime.h"

namespace QL {

/// What the player has to do for the reward.
enum class PromoType : int32_t { Install, Click };

/// An invitation to try another of our games.
struct PromoInfo {
    std::string PromoId;       // also the id of its pictures
    std::string PromoProject;  // the app's key, as AppDetect knows it
    std::string AppsFlyerUrl;
    std::string Reward;  // JSON, in a form that the host chooses
    int32_t MinLevel = 0;
    // "1.00:00:00"; what cannot be read counts as no time.
    std::string Duration;
    std::string TimeoutToNextPromo;
    std::vector<std::string> Platforms;  // stores
    QL::PromoType PromoType = QL::PromoType::Install;

    Runtime::TimeSpan GetDuration() const;
    Runtime::TimeSpan GetTimeoutToNextPromo() const;
};

struct PromoConfig {
    std::vector<PromoInfo> Promos;
};

}  // namespace QL
