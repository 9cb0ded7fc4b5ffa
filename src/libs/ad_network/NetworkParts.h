#pragma once

#include "libs/ad_common/LocalizationManager.h"
#include "libs/ad_network/analytics/UserIdAnalyticsTrigger.h"
#include "libs/ad_network/cache/CacheStateManager.h"
#include "libs/ad_network/remote/Exchange.h"

namespace Quenlor::Ostrel {

/// The parts of a network that serve any exchange, in the order in which they are made: each uses only those
/// above it. Making them counts a session, and starts asking for the player's address and country.
struct NetworkParts {
    NetworkParts(AdCommonSettings commonSettings, AdNetworkSettings networkSettings,
                 std::shared_ptr<IAnalyticsWrapper> analyticsWrapper);

    NetworkContext Context;
    AppConfigProvider ConfigProvider{Context};
    AdvertisingIdResolver IdResolver{Context, ConfigProvider};
    UserDetector User{Context.Settings, IdResolver};
    const std::shared_ptr<IGeoResolver> Geo;
    /// The analytics that ship send nothing, and do not ask it.
    Ostrel::AmplitudeFilter AmplitudeFilter{Context, *Geo};
    const std::shared_ptr<IAnalyticsWrapper> AnalyticsWrapper;
    RuntimeStateManager RuntimeState;
    PersistantStateManager PersistantState{Context};
    AnalyticsHandler Analytics{Context, *AnalyticsWrapper, ConfigProvider, PersistantState, RuntimeState};
    UserIdAnalyticsTrigger AnalyticsTrigger{Context, User, Analytics, ConfigProvider};
    const std::shared_ptr<IIpResolver> Ip;
    LocalizationManager Localization{Context.Common};
    StaticRequestManager Downloads{Context};
    CacheStateManager Files{Context, Downloads};
    CachedRequestManager Pictures{Files};
};

/// The client of one exchange, which stands on those parts.
class IExchangeClient {
public:
    virtual ~IExchangeClient() = default;

    virtual IRequestManager& RequestManager() = 0;
    virtual IServiceManager& ServiceManager() = 0;
    virtual IServiceMonitor& ServiceMonitor() = 0;
};

}  // namespace Quenlor::Ostrel
