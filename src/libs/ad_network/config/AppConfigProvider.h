#pragma once

#include "libs/ad_network/NetworkContext.h"
#include "runtime/OrderedMap.h"

namespace Quenlor::Ostrel {

/// Who the app is to the exchanges, on one platform.
struct AdAppConfig {
    const std::string& DefaultPlacementKey(bool isRewarded) const {
        return isRewarded ? DefaultRewardedPlacementKey : DefaultInterstitialPlacementKey;
    }

    std::string Name;
    std::string Bundle;
    std::string ExchangeId;
    std::string DefaultInterstitialPlacementKey;
    std::string DefaultRewardedPlacementKey;
    std::string AppStore;
};

struct RuntimeConfig {
    using Platforms = Runtime::OrderedMap<std::string, AdAppConfig>;

    std::optional<Platforms> Apps = Platforms();
};

/// Reads this platform's entry from the runtime config that ships with the app, once, when it is first asked.
/// Without a sound entry the network requests, preloads and shows nothing.
class AppConfigProvider {
public:
    static constexpr const char* RuntimeConfigPath = "OstrelAdNetwork/adNetworkRuntimeConfig";

    explicit AppConfigProvider(const NetworkContext& context) : _context(context) {}

    const std::optional<AdAppConfig>& CurrentConfig();
    bool IsConfigAvailable() { return CurrentConfig().has_value(); }
    const std::string& CurrentPlatform() const { return _context.Settings.Platform; }
    std::optional<AdAppConfig> TryLoadConfig() const;

private:
    std::optional<AdAppConfig> SelectPlatform(const RuntimeConfig::Platforms& apps) const;

    const NetworkContext& _context;
    std::optional<AdAppConfig> _currentConfig;
    bool _isInitialized = false;
};

}  // namespace Quenlor::Ostrel
