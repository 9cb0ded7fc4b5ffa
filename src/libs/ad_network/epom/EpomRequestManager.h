#pragma once

#include "libs/ad_network/epom/EpomQueryBuilder.h"
#include "libs/ad_network/remote/Exchange.h"

namespace Quenlor::Ostrel {

/// Asks Epom for a native ad, with a plain GET. The payload of its answer is an EpomResponse.
class EpomRequestManager : public IRequestManager {
public:
    EpomRequestManager(NetworkContext& context, const EpomQueryBuilder& queryBuilder,
                       AppConfigProvider& configProvider);

    Engine::Task<AdResponse> SendRequest(AdRequestData request) override;
    /// Nothing when the app has none for that kind of ad.
    static std::optional<std::string> TryGetPlacementKey(const AdRequestData& request,
                                                         const AdAppConfig& app);

private:
    std::string CreateUrl(const std::string& placementKey) const;
    ResponseStatus HandleRequestResult(const HttpAnswer& answer, std::any& payload) const;

    const EpomQueryBuilder& _queryBuilder;
    AppConfigProvider& _configProvider;
};

}  // namespace Quenlor::Ostrel
