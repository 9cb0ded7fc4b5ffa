#pragma once

#include "libs/ad_network/Json.h"
#include "libs/ad_network/user/AdvertisingIdResolver.h"

namespace Quenlor::Ostrel {

using QueryParams = Runtime::OrderedMap<std::string, Text>;

/// Replaces the address's query. Parameters without a value are left out.
std::string AddQueryParams(std::string_view url, const QueryParams& queryParams);

/// Digests in upper-case hexadecimal; empty when the system refuses to compute them.
struct HashUtility {
    static std::string ComputeSHA1(const NetworkContext& context, std::string_view text);
    static std::string ComputeMD5(const NetworkContext& context, std::string_view text);
};

/// Says in the query of an ad request who asks: placement, device and player. Ids go as digests, and for a
/// player who may not be tracked as the digests of nothing.
class EpomQueryBuilder {
public:
    EpomQueryBuilder(NetworkContext& context, const IIpResolver& ipResolver,
                     IAdvertisingIdResolver& idResolver, const UserDetector& userDetector);

    QueryParams CreateQueryParams(const std::string& placementKey) const;
    /// Whole hours, cut toward zero.
    std::optional<int32_t> GetTimeZoneOffset() const;

private:
    Engine::Task<> Init(IAdvertisingIdResolver& idResolver);

    const NetworkContext& _context;
    const IIpResolver& _ipResolver;
    const UserDetector& _userDetector;
    /// As it was at the start.
    std::string _advertisingId;
};

}  // namespace Quenlor::Ostrel
