#pragma once

#include <string>

#include "ql/log/LogCallbacks.h"
#include "runtime/DateTime.h"

namespace Rerorod {

class SessionController;

/// All that sales want to know about the rest of the game, as it is at the moment of asking.
struct SalesExternalInfoProvider {
    static Runtime::DateTime CurrentTime();
    static const Rerorod::SessionController& SessionController();
    /// In the first session, its own start.
    static Runtime::DateTime PrevSessionStartTime();

    static int32_t CurrencyBalance();
    /// Of regular play and of all prestige rounds.
    static int32_t CompletedLinearLevelsCount();
    static int32_t CompletedPrestigeLevelsCount();

    static int32_t RewardVideoWatchCount();
    static int32_t LevelsSinceLastRewardVideo();
    static Runtime::DateTime LastRewardVideoWatchTime();
    static bool IsEndlessNoAdsActive();
    static double PlayerEcpm();

    static bool UseManualSaleViewTrigger();
    static bool IsAbTestCohortActive(const std::string& cohortName);
    /// Empty without a CDN.
    static std::string GetCdnSalesResourcesUrl();

    static bool IsLogEnabled();
    static QL::LogCallback LogCallback();
};

}  // namespace Rerorod
