#include "libs/analytics/upload/RemoteEventLogger.h"

#include "engine/net/Http.h"
#include "engine/tasks/Waits.h"
#include "libs/analytics/AnalyticsUtils.h"
#include "ql/json/IJsonSerializer.h"

namespace QL {

DESCRIBE_ENUM(EventStatusState, "QL.Analytics.Custom.EventStatusState", None, Success, ValidationFailed,
              ServerFailed, ConnectionFailed, UnknownFailed)

void RemoteEventLogger::LogEvents(const std::vector<const AnalyticsEventState*>& events,
                                  EventHandler eventHandler) {
    std::vector<std::string> ids;
    for (const AnalyticsEventState* event : events) ids.push_back(event->Id);

    std::shared_ptr<Engine::HttpCall> call;
    const int32_t revision = _stateManager.RuntimeState.UserIdRevision;
    if (_settings.Guard([&] { call = Send(events); }))
        return AwaitAnswer(call, revision, std::move(ids), std::move(eventHandler), _life).Forget();
    for (const std::string& id : ids) eventHandler(id, {EventStatusState::ServerFailed});
}

RawEventRequest RemoteEventLogger::CreateRawEventRequest(const AnalyticsEventState& event) const {
    const AnalyticsTime now = AnalyticsTime::Now();
    const bool isFromFuture = event.EventTime.Utc > now.Utc;
    if (isFromFuture) {
        _settings.TraceWarning(
            "RemoteEventLogger.CreateRawEventRequest: found event {0} with EventTime {1} > UploadTime {2}, "
            "use "
            "UploadTime as EventTime",
            event.Id, event.EventTime, now);
    }
    return {.Id = event.Id,
            .EventName = event.EventName,
            .SessionId = event.SessionId,
            .UserId = event.UserId,
            .IsUserIdDirty = _stateManager.PersistentState.IsUserIdDirty,
            .UserIdRevision = _stateManager.RuntimeState.UserIdRevision,
            .ClientEventTime = isFromFuture ? now : event.EventTime,
            .ClientUploadTime = now,
            .EventProperties = event.EventProperties,
            .UserProperties = event.UserProperties};
}

std::shared_ptr<Engine::HttpCall> RemoteEventLogger::Send(
    const std::vector<const AnalyticsEventState*>& events) const {
    RawEventBatchRequest batch{_settings.AppId, _settings.ApiKey};
    for (const AnalyticsEventState* event : events) batch.Events.push_back(CreateRawEventRequest(*event));

    Engine::HttpRequest request =
        AnalyticsUtils::CreatePostRequest(_settings.Endpoint + "/EventReceiver/batch");
    request.Headers.Set("Content-Type", "application/json");
    request.Body = AnalyticsJson().ToJson(batch);
    request.TimeoutSeconds = _settings.RequestTimeoutSeconds;
    request.BodyLimit = 1 << 20;
    // The body stays out of the log: it holds the key, and perhaps receipts.
    _settings.Trace("RemoteEventLogger.LogEventRoutine: started, url = {0}, data = {1} events", request.Url,
                    events.size());
    return Engine::Http::Shared().Send(std::move(request));
}

Engine::Task<> RemoteEventLogger::AwaitAnswer(std::shared_ptr<Engine::HttpCall> call, int32_t revision,
                                              std::vector<std::string> ids, EventHandler eventHandler,
                                              Engine::CancellationToken life) {
    co_await Engine::Until([&] { return call->IsDone(); }, life);
    if (life.IsCancelled()) co_return;

    const EventStatusState unanswered = HandleRequestResult(*call);
    Runtime::OrderedMap<std::string, EventStatusState> answered;
    if (call->Result() == Engine::HttpResult::Success)
        _settings.Guard([&] { answered = HandleLogResponse(call->Text(), revision); });
    for (const std::string& id : ids)
        _settings.Guard(
            [&] { eventHandler(id, {answered.Get(id, unanswered), call->Status(), call->Error()}); });
}

EventStatusState RemoteEventLogger::HandleRequestResult(const Engine::HttpCall& call) const {
    const Engine::HttpResult result = call.Result();
    if (result == Engine::HttpResult::Success) {
        _settings.Trace("RemoteEventLogger.HandleRequestResult: result = {0}, responseCode = {1}, text = {2}",
                        result, call.Status(), call.Body());
        return EventStatusState::ServerFailed;
    }
    if (result == Engine::HttpResult::ProtocolError) {
        _settings.TraceError(
            "RemoteEventLogger.HandleRequestResult: result = {0}, responseCode = {1}, error = {2}, text = "
            "{3}",
            result, call.Status(), call.Error(), call.Body());
        return EventStatusState::ServerFailed;
    }
    _settings.TraceError(
        "RemoteEventLogger.HandleRequestResult: result = {0}, responseCode = {1}, error = {2}, text = {3}, "
        "isConnectedRightNow = {4}, internetReachability = {5}",
        result, call.Status(), call.Error(), call.Body(), _settings.IsReachable(),
        _settings.InternetReachabilityCallback());
    return result == Engine::HttpResult::ConnectionError ? EventStatusState::ConnectionFailed
                                                         : EventStatusState::UnknownFailed;
}

Runtime::OrderedMap<std::string, EventStatusState> RemoteEventLogger::HandleLogResponse(
    const std::string& json, int32_t revision) {
    const auto response = AnalyticsJson().ToObject<RawEventBatchResponse>(json);
    for (const auto& [sessionId, userId] : response.UserIds) {
        const std::optional<std::string> assigned = ParseGuid(userId);
        if (!assigned || ParseGuid(sessionId) != _stateManager.RuntimeState.SessionId) continue;
        // The player's ids have changed since the question: the next batch asks again.
        if (revision != _stateManager.RuntimeState.UserIdRevision) continue;
        // The same id is no news: the event that tells of it would bring the next answer, and so on for ever.
        const CustomAnalyticsPersistentState& state = _stateManager.PersistentState;
        if (assigned == state.UserId && !state.IsUserIdDirty) continue;
        _settings.Trace("RemoteEventLogger.HandleLogResponse: found UserID = {0} for SessionID = {1}", userId,
                        sessionId);
        _userIdTracker.AssignNewUserId(*assigned);
    }
    if (!response.Results) {
        _settings.TraceError("RemoteEventLogger.HandleLogResponse: unexpected null results in response: {0}",
                             json);
        return {};
    }

    Runtime::OrderedMap<std::string, EventStatusState> states;
    for (const auto& [key, result] : *response.Results) {
        const std::optional<std::string> id = ParseGuid(key);
        if (!id)
            _settings.Trace("RemoteEventLogger.HandleLogResponse: failed to parse GUID from '{0}'", key);
        else if (result.Success)
            states.Set(*id, EventStatusState::Success);
        else if (!result.ValidationErrors.empty())
            states.Set(*id, EventStatusState::ValidationFailed);
    }
    return states;
}

}  // namespace QL
