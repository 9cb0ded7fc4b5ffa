#pragma once

#include "libs/ad_network/config/AppConfigProvider.h"

namespace Quenlor::Ostrel {

/// Asia also serves Africa and Oceania.
enum class EndpointRegion : int32_t { Unknown, Europe, America, Asia };

struct RegionMapping {
    using Table = Runtime::OrderedMap<std::string, EndpointRegion>;

    /// By the codes of three letters.
    static const Table& CountryCodeToRegion();
};

/// The first region that it finds for the player stays.
class RegionDetector {
public:
    RegionDetector(const NetworkContext& context, const IGeoResolver& geoResolver)
        : _log(context.Common.LogCallback, "RegionDetector"), _geoResolver(geoResolver) {}

    EndpointRegion UserRegion() { return TryDetectRegionFromCountryCode(); }
    /// Unknown while the country is, or is none of the table's.
    EndpointRegion TryDetectRegionFromCountryCode();
    EndpointRegion DetectRegionFromCountryCode(const std::string& countryCode) const;

private:
    const QL::PrefixedLog _log;
    const IGeoResolver& _geoResolver;
    EndpointRegion _detectedRegion = EndpointRegion::Unknown;
};

struct EndpointFactory {
    /// Europe's for an unknown region.
    static const std::string& SelectDomain(const AdNetworkAddresses& addresses, EndpointRegion region);
};

/// Finds the exchange's server that is nearest to the player.
class EndpointManager {
public:
    EndpointManager(const NetworkContext& context, const IGeoResolver& geoResolver,
                    AppConfigProvider& configProvider)
        : _context(context), _regionDetector(context, geoResolver), _configProvider(configProvider) {}

    std::string SelectDomain();
    /// Empty without an app config, or without a server.
    std::string CreateRequestUrl();

private:
    const NetworkContext& _context;
    RegionDetector _regionDetector;
    AppConfigProvider& _configProvider;
};

}  // namespace Quenlor::Ostrel
