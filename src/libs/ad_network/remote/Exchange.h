#pragma once

#include "libs/ad_network/remote/Records.h"

/// The three roles that the client of an exchange plays.
namespace Quenlor::Ostrel {

/// Speaks the exchange's protocol.
class IRequestManager {
public:
    virtual ~IRequestManager() = default;

    virtual Engine::Task<AdResponse> SendRequest(AdRequestData request) = 0;
    /// Tell the exchange that its ad was shown, or tapped. There is no second try.
    Engine::Task<bool> LoadImpressionImage(std::string url);
    void SendClickTrackingRequest(std::string url);

protected:
    /// What an exchange's log says of a beacon; {0} is its address and {1} the status.
    struct BeaconLines {
        const char* ConnectionError;
        const char* ProtocolError;
        const char* Success;
    };

    IRequestManager(NetworkContext& context, const char* name, BeaconLines lines)
        : _context(context), _log(context.Common.LogCallback, name), _beaconLines(lines) {}

    /// Logs it when the device is not.
    bool IsOnline() const;
    /// Records how long the exchange took.
    Engine::Task<HttpAnswer> Ask(Engine::HttpRequest request, RequestTimer timer);

    NetworkContext& _context;
    const QL::PrefixedLog _log;

private:
    Engine::Task<bool> SendBeacon(std::string url, std::string operation);

    const BeaconLines _beaconLines;
};

/// Makes an ad of what the exchange answers. A request never fails: what goes wrong is its outcome.
class IServiceManager {
public:
    virtual ~IServiceManager() = default;

    Engine::Task<AdOutcome> ProcessInterstitialAdRequest(AdRequest request) {
        return ProcessAdRequest(AdRequestType::Interstitial, std::move(request));
    }
    Engine::Task<AdOutcome> ProcessRewardedAdRequest(AdRequest request) {
        return ProcessAdRequest(AdRequestType::RewardedVideo, std::move(request));
    }
    Engine::Task<AdOutcome> ProcessAdRequest(AdRequestType type, AdRequest request);

protected:
    IServiceManager(NetworkContext& context, const char* name)
        : _context(context), _log(context.Common.LogCallback, name) {}

    virtual Engine::Task<AdResponse> SendRequest(AdRequestType type, AdRequest request) = 0;
    virtual Engine::Task<AdOutcome> OnAdRequestDone(AdResponse response) = 0;

    NetworkContext& _context;
    const QL::PrefixedLog _log;
};

/// Tells whether the exchange answers at all.
class IServiceMonitor {
public:
    virtual ~IServiceMonitor() = default;

    virtual bool IsServiceAvailable(bool force) = 0;
};

/// With the network's name and the time-out of what a player may be waiting for.
Engine::HttpRequest ForegroundRequest(const AdNetworkSettings& settings, std::string url);

}  // namespace Quenlor::Ostrel
