#pragma once

#include "libs/ad_network/config/AppConfigProvider.h"

namespace Quenlor::Ostrel {

struct CdnConfigurator {
    /// The network's folder on its CDN.
    static std::string BaseUrl(const AdNetworkSettings& settings) {
        return settings.Addresses.Cdn + "/quenlor-ads-" + (settings.IsQa() ? "qa" : "prod");
    }
};

/// The maker's switch for the network in one app.
struct RemoteConfig {
    bool is_enabled = false;
    /// Players in earlier sessions see none of its ads.
    int32_t start_session = 0;
};

class RemoteConfigLoader {
public:
    RemoteConfigLoader(NetworkContext& context, AppConfigProvider& configProvider)
        : _context(context), _configProvider(configProvider) {}

    /// Nothing when it cannot be had.
    Engine::Task<std::optional<RemoteConfig>> LoadRemoteConfig();

private:
    std::optional<RemoteConfig> OnRequestFinished(const HttpAnswer& answer) const;

    NetworkContext& _context;
    AppConfigProvider& _configProvider;
};

}  // namespace Quenlor::Ostrel
