#pragma once

#include "libs/ad_network/NetworkState.h"
#include "libs/ad_network/analytics/AnalyticsWrapper.h"
#include "libs/ad_network/config/AppConfigProvider.h"
#include "libs/ad_network/remote/Records.h"

namespace Quenlor::Ostrel {

struct AnalyticsEvents {
    static constexpr const char* Initialization = "initialization";
    static constexpr const char* Install = "install";
    static constexpr const char* AdWatched = "ad_watched";
    static constexpr const char* AdFailed = "ad_failed";
    static constexpr const char* AdCached = "ad_cached";
    static constexpr const char* RegisteredIAP = "RegisteredIAP";
    static constexpr const char* RegisteredDLC = "RegisteredDLC";
};

struct RequestFlags {
    /// The ad was being fetched ahead.
    bool Background = false;
    bool FromCache = false;
};

/// Builds the events in which the network tells of its life and its ads, and counts its sessions: one more
/// with every handler. Without an app config it does neither.
class AnalyticsHandler {
public:
    static constexpr size_t AnalyticsStringFieldLimit = 1024;

    AnalyticsHandler(const NetworkContext& context, IAnalyticsWrapper& wrapper,
                     AppConfigProvider& configProvider, PersistantStateManager& persistantState,
                     const RuntimeStateManager& runtimeState);

    int32_t CurrentSessionIndex() const { return Saved().SessionIndex; }
    bool IsInitializedSuccessfully() const { return _isInitializedSuccessfully; }

    /// With every call until one has arrived; "install" follows it, once for each id.
    void TrySendInitializationEvent(const std::string& userId);
    void SendAdWatchedEvent(const CompleteAdResponse& ad, bool click, const RequestTimer& timer);
    void SendAdCachedEvent(const CompleteAdResponse& ad, const RequestTimer& timer);
    /// Of the data it takes the ad's type, the request and the error.
    void SendAdFailedEvent(CloseReason reason, const AdData& data, RequestFlags flags,
                           const RequestTimer& timer);
    void SendRegisterIAPEvent(double price);
    void SendRegisterDLCEvent(const std::string& id);

    /// Without white space, in pieces that fit into a parameter.
    static std::vector<std::string> CompactAndSplitStringFieldToChunks(std::string_view text);

private:
    using Parameters = IAnalyticsWrapper::Parameters;

    AnalyticsState& Saved() const { return *_persistantState.CurrentState().Analytics; }
    bool TryPrepare();
    void TrySendFirstStartEvent(const std::string& userId);
    void Send(const char* operation, const char* name, Parameters parameters);
    void LogEvent(const char* name, Parameters parameters, IAnalyticsWrapper::Callback callback);

    const NetworkContext& _context;
    IAnalyticsWrapper& _wrapper;
    AppConfigProvider& _configProvider;
    PersistantStateManager& _persistantState;
    const RuntimeStateManager& _runtimeState;
    bool _isPrepared = false;
    bool _isActive = false;
    bool _isInitializedSuccessfully = false;
};

}  // namespace Quenlor::Ostrel
