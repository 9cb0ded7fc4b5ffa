#pragma once

#include "libs/ad_network/openrtb/BidRequest.h"
#include "libs/ad_network/openrtb/EndpointManager.h"
#include "libs/ad_network/remote/Exchange.h"

namespace Quenlor::Ostrel {

/// Posts a BidRequest to the OpenRTB exchange; the payload of its answer is a BidResponse. In debug mode the
/// exchange explains its auction in place of a bid: that is logged, and counts as no ad.
class DerozevRequestManager : public IRequestManager {
public:
    DerozevRequestManager(NetworkContext& context, EndpointManager& endpointManager);

    Engine::Task<AdResponse> SendRequest(AdRequestData request) override;

private:
    void LogRequest(const std::string& url, OpenRtb::BidRequest request) const;
    ResponseStatus HandleRequestResult(const HttpAnswer& answer, bool isDebugMode, std::any& payload) const;

    EndpointManager& _endpointManager;
};

}  // namespace Quenlor::Ostrel
