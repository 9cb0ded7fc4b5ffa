/*
 * Declares the two services that face the OpenRTB exchange: one turns requests into ads, the other
 * tells whether the exchange can be reached. The manager works in two stages, sending a request
 * and then making an outcome of its response. The monitor shares no state with it and asks for the
 * address by itself.
 */
#pragma once

#include "libs/ad_network/openrtb/DtoFactory.h"
#include "libs/ad_network/openrtb/EndpointManager.h"
#include "libs/ad_network/openrtb/MetadataHandler.h"
#include "libs/ad_network/remote/Exchange.h"
#include "libs/ad_network/remote/ServiceMonitorUtility.h"

namespace Quenlor::Ostrel {

/// Makes an ad of the OpenRTB exchange's answer. Only the first seat counts, all its bids must be sound, and
/// a video is preferred. Title, icon and link come from the maker's metadata.
class DerozevServiceManager : public IServiceManager {
public:
    // The collaborators are kept by reference, so they have to outlive the manager.
    DerozevServiceManager(NetworkContext& context, DtoFactory& dtoFactory, IRequestManager& requestManager,
                          CachedRequestManager& pictures, MetadataHandler& metadataHandler)
        : IServiceManager(context, "Quenlor.DerozevServiceManager"),
          _dtoFactory(dtoFactory),
          _requestManager(requestManager),
          _pictures(pictures),
          _metadataHandler(metadataHandler) {}

private:
    // The AdResponse made here is what OnAdRequestDone expects, with a BidResponse as payload on
    // success.
    Engine::Task<AdResponse> SendRequest(AdRequestType type, AdRequest request) override;
    Engine::Task<AdOutcome> OnAdRequestDone(AdResponse response) override;
    bool ValidateBidResponse(const OpenRtb::BidResponse& response) const;
    void LogNbrStatus(OpenRtb::NbrMode nbr) const;
    // Expects a list that ValidateBidResponse has passed.
    const OpenRtb::Bid& SelectBid(const std::vector<OpenRtb::Bid>& bids) const;
    Engine::Task<AdOutcome> OnBannerAdRequestDone(AdResponse response, OpenRtb::Bid bid);
    Engine::Task<AdOutcome> OnVideoAdRequestDone(AdResponse response, OpenRtb::Bid bid);
    Engine::Task<AdOutcome> Complete(AdResponse response, OpenRtb::Bid bid, CompleteAdResponse ad);

    DtoFactory& _dtoFactory;
    IRequestManager& _requestManager;
    CachedRequestManager& _pictures;
    MetadataHandler& _metadataHandler;
};

// Reports whether the exchange's current address is available, leaving the check itself to the
// utility.
class DerozevServiceMonitor : public IServiceMonitor {
public:
    DerozevServiceMonitor(NetworkContext& context, EndpointManager& endpointManager)
        : _utility(context, {}), _endpointManager(endpointManager) {
        // Registered in the constructor's body, when both members the callback uses are ready. The
        // monitor must still exist when it runs.
        context.Helper.ExecuteOnStart([this] { IsServiceAvailable(false); });
    }

    bool IsServiceAvailable(bool force) override {
        // The url is built on each call, so a change of config or region is followed.
        return _utility.IsServiceAvailable(_endpointManager.CreateRequestUrl(), force);
    }

private:
    ServiceMonitorUtility _utility;
    EndpointManager& _endpointManager;
};

}  // namespace Quenlor::Ostrel
