#pragma once

#include "libs/ad_network/cache/CacheStateManager.h"
#include "libs/ad_network/epom/EpomResponse.h"
#include "libs/ad_network/remote/Exchange.h"
#include "libs/ad_network/remote/ServiceMonitorUtility.h"
#include "libs/ad_network/user/AdvertisingIdResolver.h"

namespace Quenlor::Ostrel {

/// Makes an ad of Epom's answer: it must have exactly one icon, one impression beacon, and one image or
/// video. The pictures are loaded here, the video is not. Only an end card may be missing.
class EpomServiceManager : public IServiceManager {
public:
    EpomServiceManager(NetworkContext& context, UserDetector& userDetector, IRequestManager& requestManager,
                       CachedRequestManager& pictures)
        : IServiceManager(context, "Quenlor.EpomServiceManager"),
          _userDetector(userDetector),
          _requestManager(requestManager),
          _pictures(pictures) {}

private:
    Engine::Task<AdResponse> SendRequest(AdRequestType type, AdRequest request) override;
    Engine::Task<AdOutcome> OnAdRequestDone(AdResponse response) override;
    bool IsValid(const EpomResponse& native) const;
    bool HasIconUrl(const EpomResponse& native) const;
    bool HasImpressionBeacon(const EpomResponse& native) const;
    Engine::Task<AdOutcome> OnVideoAdReady(AdResponse response, EpomResponse native, CompleteAdResponse ad);
    Engine::Task<AdOutcome> OnStaticAdReady(AdResponse response, EpomResponse native, CompleteAdResponse ad);

    UserDetector& _userDetector;
    IRequestManager& _requestManager;
    CachedRequestManager& _pictures;
};

/// Epom's root is "not found" while it is up.
class EpomServiceMonitor : public IServiceMonitor {
public:
    explicit EpomServiceMonitor(NetworkContext& context)
        : _utility(context, {404}), _endpoint(context.Settings.Addresses.Epom) {
        context.Helper.ExecuteOnStart([this] { IsServiceAvailable(false); });
    }

    bool IsServiceAvailable(bool force) override { return _utility.IsServiceAvailable(_endpoint, force); }

private:
    ServiceMonitorUtility _utility;
    const std::string _endpoint;
};

}  // namespace Quenlor::Ostrel
