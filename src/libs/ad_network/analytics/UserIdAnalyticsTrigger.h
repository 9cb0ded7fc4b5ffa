#pragma once

#include "libs/ad_network/analytics/AnalyticsHandler.h"
#include "libs/ad_network/user/AdvertisingIdResolver.h"

namespace Quenlor::Ostrel {

/// Has the "initialization" event sent again until it has arrived: after 3 seconds, then 6, 12 and so on.
class UserIdAnalyticsTrigger {
public:
    UserIdAnalyticsTrigger(NetworkContext& context, UserDetector& userDetector,
                           AnalyticsHandler& analyticsHandler, AppConfigProvider& configProvider);

    Engine::Task<> TryInitialize(bool tryRefresh);

private:
    void Update();

    const NetworkContext& _context;
    UserDetector& _userDetector;
    AnalyticsHandler& _analyticsHandler;
    AppConfigProvider& _configProvider;
    double _checkInterval = 3;
    double _timer = 0;
};

}  // namespace Quenlor::Ostrel
