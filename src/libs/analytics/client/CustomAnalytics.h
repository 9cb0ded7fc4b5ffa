#pragma once

#include <memory>

#include "libs/analytics/client/EventScheduler.h"
#include "libs/analytics/client/IpResolver.h"
#include "libs/analytics/client/UserIdTracker.h"
#include "ql/core/EventBus.h"

namespace QL {

class AnalyticsUpdateTrigger;

/// The client of the makers' own analytics server. It makes events of what the facade is told, adds what is
/// known about player and device, and keeps count of sessions and versions.
class CustomAnalytics {
public:
    static constexpr const char* LibraryVersion = "2.9.1";
    static constexpr const char* RevenueSuccessEvent = "Revenue (Verified)";
    static constexpr const char* RevenueFailedEvent = "Revenue (Unverified)";

    /// The settings must outlive the client.
    CustomAnalytics(const CustomAnalyticsSettings& settings, UserIdTracker::ChangedCallback onUserIdChanged,
                    UserIdTracker::MarkedDirtyCallback onUserIdMarkedDirty);
    ~CustomAnalytics();
    /// Announces the user id.
    void PostInit();
    void Update();

    void SetUserProperty(const std::string& name, const std::string& value);
    void OnIpDetected(const std::string& ipAddress);
    /// Without a session id the event belongs to the running session.
    void LogEvent(const std::string& eventName, const AnalyticsProperties& eventProperties,
                  const std::string& customSessionId = {}, const std::string& customCorrelationId = {});

    void StartNewSession(Runtime::DateTime time, const std::string& correlationId);
    void EndPreviousSession(Runtime::DateTime time, const std::string& correlationId);
    void TryLogUpdateVersion();
    void SetStartVersion(const std::string& version);

    const std::optional<std::string>& UserId() const { return _stateManager.PersistentState.UserId; }
    Runtime::TimeSpan TimeToFlush() const;
    /// Counts the files.
    size_t QueueSize() const { return _stateManager.GetPersistedEvents().size(); }

    /// Every event as the server would get it, also when there is no server.
    EventBus<AnalyticsEventState> OnEventLogged;

private:
    bool HasServer() const { return !_settings.Endpoint.empty(); }
    const TextMap& BuildUserProperties();
    void AddDeviceProperties();
    void TryLogDebugInfo(const AnalyticsEventState& event) const;

    const CustomAnalyticsSettings& _settings;
    const UserIdTracker::ChangedCallback _onCustomUserIdChanged;
    AnalyticsStateManager _stateManager;
    EventQueue _queue;
    UserIdTracker _userIdTracker;
    const Engine::Ref<AnalyticsUpdateTrigger> _trigger;
    const std::unique_ptr<IEventLogger> _logger;
    EventScheduler _eventScheduler;
    std::optional<IpResolver> _ipResolver;
    bool _hasDeviceProperties = false;
};

}  // namespace QL
