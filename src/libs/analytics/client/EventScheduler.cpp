#include "libs/analytics/client/EventScheduler.h"

#include "libs/analytics/upload/RemoteExceptionFactory.h"

namespace QL {

namespace {

/// How the scheduler treats one kind of failure.
struct FailureRule {
    std::string LastUploadError;
    int MaxRetryCount;
    const char* Reason;
};

FailureRule RuleFor(const EventStatus& status) {
    using Settings = CustomAnalyticsSettings;
    constexpr const char* serverReason = "server / unknown error happens";
    switch (status.State) {
        case EventStatusState::ValidationFailed:
            return {"invalid", Settings::ValidationRetryCount, "validation failed"};
        case EventStatusState::ConnectionFailed:
            return {"connection", Settings::ConnectionErrorRetryCount, "server connection error happens"};
        case EventStatusState::ServerFailed:
            return {Runtime::Format("server {0}", status.ResponseCode), Settings::ServerErrorRetryCount,
                    serverReason};
        default:
            return {"unknown", Settings::ServerErrorRetryCount, serverReason};
    }
}

Runtime::ExceptionPtr DiscardReport(const EventStatus& status, const std::string& message) {
    switch (status.State) {
        case EventStatusState::ValidationFailed:
            return Runtime::ExceptionPtr::Make<EventValidationFailedException>(message);
        case EventStatusState::ConnectionFailed:
            return RemoteExceptionFactory::CreateConnectionExceptionFromError(status.Error, message);
        default:
            return RemoteExceptionFactory::CreateServerExceptionFromError(status.ResponseCode, status.Error,
                                                                          message);
    }
}

}  // namespace

void EventScheduler::Update() {
    _queue.SaveNextReturned();
    if (!TryPreloadEvents() || _queue.TotalSize() == 0) return;
    const Runtime::DateTime now = AnalyticsTime::Now().Utc;
    Runtime::DateTime& lastFlushTime = _stateManager.RuntimeState.LastFlushTime;
    const int ready = _queue.GetUnusedCount(now, _currentSessionSkipEventIds);
    // A clock that was set back must not hold the events until it has caught up.
    const bool isTime = now > lastFlushTime + _settings.DefaultFlushInterval || now < lastFlushTime;
    const bool isDue = ready > _settings.MaxBatchSize || (ready > 0 && isTime);
    // Asked last: it is a question to the system.
    if (!isDue || !_settings.IsEnabled() || !_settings.IsReachable()) return;

    lastFlushTime = now;
    _logger.LogEvents(_queue.TryDequeue(now, _settings.MaxBatchSize, _currentSessionSkipEventIds),
                      std::bind_front(&EventScheduler::OnEventSent, this));
}

bool EventScheduler::TryPreloadEvents() {
    if (!_preloadEventQueue) {
        const std::vector<std::string> ids = _stateManager.GetPersistedEvents();
        _preloadEventQueue.emplace(ids.begin(), ids.end());
        _settings.Trace("EventScheduler.TryPreloadEvents: found {0} persisted event IDs", ids.size());
    }
    if (_preloadEventQueue->empty()) return true;

    const std::string id = std::move(_preloadEventQueue->front());
    _preloadEventQueue->pop_front();
    _settings.Trace("EventScheduler.TryPreloadEvents: preload persisted event {0}", id);
    if (auto event = _stateManager.LoadEvent(id)) _queue.Restore(*std::move(event));
    return false;
}

void EventScheduler::OnEventSent(const std::string& id, const EventStatus& status) {
    _settings.Trace("EventScheduler.OnEventSent: {0}, {1}", id, status.State);
    if (status.State == EventStatusState::None)
        return _settings.TraceError("EventScheduler.OnEventSent: unknown status {0}", status.State);
    if (status.State == EventStatusState::Success) {
        _stateManager.PersistentState.LastUploadError = "";
        return _queue.Discard(id);
    }

    const FailureRule rule = RuleFor(status);
    _stateManager.PersistentState.LastUploadError = rule.LastUploadError;
    AnalyticsEventState* event = _queue.Lookup(id);
    const bool isConnectionError = status.State == EventStatusState::ConnectionFailed;
    if (event && ReturnToQueueOrDiscard(*event, rule.MaxRetryCount, isConnectionError)) return;

    const std::string message = Runtime::Format(
        "EventScheduler.OnEventSent: event {0} {1}, discard it (error = {2}, result = {3}, {4} max retries)",
        id, rule.Reason, status.Error, event ? "MaxRetryCountReachedInNextSession" : "NoStateFound",
        rule.MaxRetryCount);
    _settings.LogExceptionCallback(DiscardReport(status, message));
}

bool EventScheduler::ReturnToQueueOrDiscard(AnalyticsEventState& event, int maxRetryCount,
                                            bool isConnectionError) {
    const std::string id = event.Id;
    if (++event.RetryCount >= maxRetryCount) {
        const bool isOfThisSession = event.SessionId == _stateManager.RuntimeState.SessionId;
        _settings.TraceWarning(
            "EventScheduler.ReturnToQueueOrDiscard: retry count for event {0} is {1} > maximum {2}{3}", id,
            event.RetryCount, maxRetryCount,
            isOfThisSession ? " in current session, keep it one more session" : ", discard it");
        if (!isOfThisSession) {
            _queue.Discard(id);
            return false;
        }
        _currentSessionSkipEventIds.insert(id);
        event.RetryCount = 0;
    }
    event.LastRequestTime = AnalyticsTime::Now();
    event.IsLastConnectionError = isConnectionError;
    _queue.ReturnToQueue(id);
    return true;
}

}  // namespace QL
