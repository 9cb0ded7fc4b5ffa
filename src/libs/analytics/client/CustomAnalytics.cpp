/*
 * Turns the game's calls into analytics events and passes them to the upload queue. LogEvent
 * filters the call, adds the collected user properties, tells the listeners and, where there is a
 * server, saves the state and enqueues the event. A component on the settings' Context supplies
 * the frames that drive the scheduler and the optional IP resolver. Sessions and version changes
 * are logged through the same LogEvent, and what they have reached is kept in the persistent
 * state, so a later run can close a session that an earlier one left open.
 */
#include "libs/analytics/client/CustomAnalytics.h"

#include <algorithm>
#include <map>

#include "engine/objects/SceneObject.h"
#include "libs/analytics/UserProperties.h"
#include "libs/analytics/upload/RemoteEventLogger.h"
#include "runtime/Random.h"

namespace QL {

/// Gives the client its frames.
class AnalyticsUpdateTrigger : public Engine::Component {
public:
    void Init(CustomAnalytics& analytics) { _analytics = &analytics; }
    void OnFrame() override {
        // The component exists before the client is fully built, so frames that come before Init
        // do nothing.
        if (_analytics) _analytics->Update();
    }

private:
    CustomAnalytics* _analytics = nullptr;
};

namespace {

// Sorting gives the log a steady order, and the values of receipts and signatures are masked. For
// b=1, a=2 and a receipt the lines are a=2, b=1 and receipt=...
std::string SortedLines(const TextMap& properties) {
    std::map<std::string, std::string> sorted;
    for (const auto& [name, value] : properties) sorted.emplace(name, value);
    std::string lines;
    for (const auto& [name, value] : sorted)
        lines += name + "=" + (name == "receipt" || name == "signature" ? "..." : value) + "\n";
    return lines;
}

std::unique_ptr<IEventLogger> CreateEventLogger(const CustomAnalyticsSettings& settings,
                                                UserIdTracker& tracker,
                                                const AnalyticsStateManager& stateManager,
                                                Engine::Object& context) {
    if (settings.Endpoint.empty()) return std::make_unique<EmptyEventLogger>();
    // The token comes from the object passed as context. The constructor passes the trigger, so
    // the logger is tied to the trigger's life and not to that of the settings' Context.
    return std::make_unique<RemoteEventLogger>(settings, tracker, stateManager, context.LifeToken());
}

}  // namespace

// Members are built in the order in which the header declares them, whatever the order here. The
// later ones take earlier ones as arguments, so the declarations must keep to this sequence. The
// changed callback is needed twice: PostInit gets a copy, and the tracker takes the original.
CustomAnalytics::CustomAnalytics(const CustomAnalyticsSettings& settings,
                                 UserIdTracker::ChangedCallback onUserIdChanged,
                                 UserIdTracker::MarkedDirtyCallback onUserIdMarkedDirty)
    : _settings(settings),
      _onCustomUserIdChanged(onUserIdChanged),
      _stateManager(settings),
      _queue(settings, _stateManager),
      _userIdTracker(settings, _stateManager, std::move(onUserIdChanged), std::move(onUserIdMarkedDirty)),
      _trigger(settings.Context->AddComponent<AnalyticsUpdateTrigger>()),
      _logger(CreateEventLogger(settings, _userIdTracker, _stateManager, *_trigger)),
      _eventScheduler(settings, _stateManager, _queue, *_logger) {
    // The callback holds a plain pointer to this object, which therefore must stay at its address
    // while the resolver can call it.
    if (settings.UseObsoleteIpResolver)
        _ipResolver.emplace(settings, std::bind_front(&CustomAnalytics::OnIpDetected, this));
    // Comes last, so that no frame reaches members that are still being built.
    _trigger->Init(*this);
}

CustomAnalytics::~CustomAnalytics() {
    // The trigger holds a plain pointer back to this object and must not go on passing frames to
    // it.
    if (_trigger) _trigger->Destroy();
}

void CustomAnalytics::PostInit() {
    if (UserId()) _onCustomUserIdChanged(*UserId());
}

void CustomAnalytics::Update() {
    _eventScheduler.Update();
    if (_ipResolver) _ipResolver->Update();
}

// With a last flush at 10:00:00 and an interval of 30 seconds, the answer at 10:00:10 is 20
// seconds. From 10:00:30 on it is zero, never negative.
Runtime::TimeSpan CustomAnalytics::TimeToFlush() const {
    const Runtime::DateTime next = _stateManager.RuntimeState.LastFlushTime + _settings.DefaultFlushInterval;
    return std::max(next - AnalyticsTime::Now().Utc, Runtime::TimeSpan::Zero());
}

void CustomAnalytics::SetUserProperty(const std::string& name, const std::string& value) {
    if (!_settings.IsEnabled()) return;
    if (name.empty())
        return _settings.TraceError(
            "CustomAnalytics.SetUserProperty: trying to set property with empty name");
    // The tracker sees the value before it is stored, and sees repeated values too; whether the
    // user id becomes dirty is its decision.
    _userIdTracker.TryMarkUserIdAsDirty(name, value);
    _stateManager.RuntimeState.UserProperties.Set(name, value);
}

void CustomAnalytics::OnIpDetected(const std::string& ipAddress) {
    SetUserProperty(UserProperties::Ip, ipAddress);
}

void CustomAnalytics::LogEvent(const std::string& eventName, const AnalyticsProperties& eventProperties,
                               const std::string& customSessionId, const std::string& customCorrelationId) {
    if (!_settings.IsEnabled()) return;
    if (eventName.empty())
        return _settings.TraceError("CustomAnalytics.LogEvent: trying to log event with empty name");
    if (!_settings.IsWhiteListed(eventName))
        return _settings.Trace("CustomAnalytics.LogEvent: event '{0}' is skipped", eventName);

    // Counted only once the checks are passed, and before the user properties are built, so the
    // event carries a number that includes itself: after four events the fifth says 5.
    ++_stateManager.PersistentState.UserEventCounter;
    TextMap properties;
    for (const auto& [name, value] : eventProperties) properties.Add(name, value.Text);
    // Replaces a property of the same name that the caller may have passed.
    if (!customCorrelationId.empty()) properties.Set("custom_correlation_id", customCorrelationId);
    AnalyticsEventState event = EventQueue::CreateEvent(
        eventName, customSessionId.empty() ? _stateManager.RuntimeState.SessionId : customSessionId, UserId(),
        BuildUserProperties(), std::move(properties));
    TryLogDebugInfo(event);
    // Listeners hear of the event even when there is no server. They must come before Enqueue,
    // which takes the event's contents away.
    OnEventLogged.Fire(event);

    if (!HasServer()) return;
    // Saved ahead of the event, so that the counter on disk is not behind the events in the queue.
    _stateManager.SavePersistentState();
    _queue.Enqueue(std::move(event));
}

// Returns the live map, whose entries stay from one event to the next. Counter, session index and
// queue size are set anew for each event, while the device facts are added on the first call only.
const TextMap& CustomAnalytics::BuildUserProperties() {
    const CustomAnalyticsPersistentState& state = _stateManager.PersistentState;
    TextMap& properties = _stateManager.RuntimeState.UserProperties;
    properties.Set(UserProperties::UserEventCounter, Runtime::ToText(state.UserEventCounter));
    if (!std::exchange(_hasDeviceProperties, true)) AddDeviceProperties();
    properties.Set(UserProperties::SessionIndex, Runtime::ToText(state.LastSessionIndex));
    // The event being built is not in the queue yet and so is not counted.
    properties.Set(UserProperties::CustomAnalyticsQueueSize, Runtime::ToText(_queue.TotalSize()));
    // An error that has cleared stays for the run: the events that tell of it leave only afterwards.
    if (!state.LastUploadError.value_or("").empty())
        properties.Set(UserProperties::CustomAnalyticsLastUploadError, *state.LastUploadError);
    return properties;
}

void CustomAnalytics::AddDeviceProperties() {
    using P = UserProperties;
    Engine::Device& device = Engine::Device::Shared();
    const Engine::GraphicsFacts& gpu = device.Graphics;
    // Without a stored start version the current one is given, which is right for a player who has
    // just begun.
    const AnalyticsProperties facts = {
        {P::DevicePlatform, device.Profile.Platform},
        {P::Store, _settings.Store},
        {P::LibraryVersion, LibraryVersion},
        {P::DeviceType, device.Profile.IsMobile() ? "Handheld" : "Desktop"},
        {P::DeviceId, device.UniqueId()},
        {P::DeviceModel, device.Model},
        {P::Ram, device.MemoryMb},
        {P::Cpu, Runtime::Format("{0}; {1} MHz; x{2}", device.CpuType, device.CpuMhz, device.CpuCount)},
        {P::Vram, gpu.MemoryMb},
        {P::Gpu, Runtime::Format("{0}; {1}; v{2}; {3}", gpu.Vendor, gpu.Name, gpu.Version, gpu.Api)},
        {P::OsFamily, device.OperatingSystemFamily},
        {P::OsName, device.OperatingSystem},
        {P::Version, _settings.AppVersion},
        {P::StartVersion, _stateManager.PersistentState.StartVersion.value_or(_settings.AppVersion)},
        {P::Language, device.Profile.Language},
        {P::FirstSeen, _stateManager.PersistentState.FirstSeen},
    };
    TextMap& properties = _stateManager.RuntimeState.UserProperties;
    for (const auto& [name, value] : facts) {
        // A language that the game set before the first event, for instance, is kept, and the
        // device's own is dropped.
        if (!properties.Contains(name)) properties.Add(name, value.Text);  // the game knows better
    }
}

void CustomAnalytics::TryLogDebugInfo(const AnalyticsEventState& event) const {
    if (!_settings.EventParamsLoggingEnabled) return;
    _settings.Trace(
        "CustomAnalytics.TryLogDebugInfo: {0} \nuser properties:\n{1}----------------\nEvent "
        "properties:\n{2}",
        event.EventName, SortedLines(event.UserProperties), SortedLines(event.EventProperties));
}

void CustomAnalytics::StartNewSession(Runtime::DateTime time, const std::string& correlationId) {
    CustomAnalyticsPersistentState& state = _stateManager.PersistentState;
    std::string& sessionId = _stateManager.RuntimeState.SessionId;
    // The id made by the state manager serves the first start of a run. If the session with that
    // id is still open, a second start needs a fresh one, or two sessions would share it.
    if (state.LastSessionId == sessionId) {
        _settings.Trace(
            "CustomAnalytics.StartNewSession: start session: session '{0}' is already started, create new "
            "session",
            sessionId);
        sessionId = Runtime::NewGuid();
    }
    _settings.Trace("CustomAnalytics.StartNewSession: start session '{0}'", sessionId);
    LogEvent("start_session",
             {{"session_time", time}, {"session_id", sessionId}, {"session_index", state.LastSessionIndex}},
             sessionId, correlationId);
    // Recorded only after LogEvent, whose own save therefore still holds the old value; hence the
    // second save. The session counts as started even if LogEvent turned the event away.
    state.LastSessionId = sessionId;
    _stateManager.SavePersistentState();
}

void CustomAnalytics::EndPreviousSession(Runtime::DateTime time, const std::string& correlationId) {
    CustomAnalyticsPersistentState& state = _stateManager.PersistentState;
    // Stops a second call from logging another end or raising the index again.
    if (state.LastSessionId == EmptyGuid)
        return _settings.TraceWarning("CustomAnalytics.EndPreviousSession: no previous session found");
    _settings.Trace("CustomAnalytics.EndPreviousSession: end session '{0}'", state.LastSessionId);
    // Passes the stored session id explicitly, because the session being closed may belong to an
    // earlier run, whose id differs from the current one.
    LogEvent("end_session",
             {{"session_time", time},
              {"session_id", state.LastSessionId},
              {"session_index", state.LastSessionIndex}},
             state.LastSessionId, correlationId);
    state.LastSessionId = EmptyGuid;
    // Raised after the event, so that the start and end of a session carry the same index: a
    // session that starts with 3 ends with 3, and the next one starts with 4.
    ++state.LastSessionIndex;
    _stateManager.SavePersistentState();
}

// Compares the running version with the last one recorded. From "1.2" to "1.3" it logs
// update_version with both; with nothing recorded it logs no event and only notes the version.
void CustomAnalytics::TryLogUpdateVersion() {
    CustomAnalyticsPersistentState& state = _stateManager.PersistentState;
    const std::string previous = state.LastTrackedVersion.value_or("");
    const std::string& current = _settings.AppVersion;
    if (previous == current)
        return _settings.Trace("CustomAnalytics.TryLogUpdateVersion: version is up to date with '{0}'",
                               current);
    if (previous.empty()) {
        _settings.Trace("CustomAnalytics.TryLogUpdateVersion: fresh start on '{0}' detected", current);
    } else {
        _settings.Trace("CustomAnalytics.TryLogUpdateVersion: update from '{0}' to '{1}' detected", previous,
                        current);
        LogEvent("update_version", {{"current_version", current}, {"previous_version", previous}});
    }
    // Filled only while empty, so later updates leave the player's first version alone.
    if (state.StartVersion.value_or("").empty()) state.StartVersion = current;
    // Recorded whether or not LogEvent accepted the event, so an update that was turned away is
    // not reported at the next start.
    state.LastTrackedVersion = current;
    _stateManager.SavePersistentState();
}

// Replaces a start version already stored. The user property is filled once, with the first event
// of a run, so a later call shows only in the events of the next run.
void CustomAnalytics::SetStartVersion(const std::string& version) {
    _stateManager.PersistentState.StartVersion = version;
    _stateManager.SavePersistentState();
}

}  // namespace QL
