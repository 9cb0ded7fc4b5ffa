#include "libs/analytics/client/EventQueue.h"

#include <cmath>

#include "engine/tasks/Clock.h"
#include "runtime/Random.h"

namespace QL {

EventQueue::EventQueue(const CustomAnalyticsSettings& settings, AnalyticsStateManager& stateManager)
    : _settings(settings), _stateManager(stateManager) {
    _stateManager.OnEventTrimmed = [this](const std::string& id) {
        const EventUseState* entry = _events.Find(id);
        if (entry && !entry->IsUsed) _events.Remove(id);  // one that is under way waits for its answer
    };
}

AnalyticsEventState EventQueue::CreateEvent(std::string eventName, std::string sessionId,
                                            std::optional<std::string> userId, TextMap userProperties,
                                            TextMap eventProperties) {
    return {.Id = Runtime::NewGuid(),
            .EventName = std::move(eventName),
            .SessionId = std::move(sessionId),
            .UserId = std::move(userId),
            .EventTime = AnalyticsTime::Now(),
            .UserProperties = std::move(userProperties),
            .EventProperties = std::move(eventProperties),
            .LastRequestTime = AnalyticsTime::Now()};
}

void EventQueue::Enqueue(AnalyticsEventState event) {
    _stateManager.SaveEvent(event);
    Restore(std::move(event));
}

void EventQueue::Restore(AnalyticsEventState event) {
    const std::string id = event.Id;
    _events.Set(id, {std::move(event)});
}

bool EventQueue::EventUseState::CanLeave(Runtime::DateTime time, const Ids& skipEventIds) const {
    if (IsUsed) return false;
    if (CurrentSessionRetryCount == 0) return true;
    if (skipEventIds.contains(State.Id)) return false;
    const Runtime::DateTime failed = State.LastRequestTime.Utc;
    const bool isClockSetBack = time < failed;
    return isClockSetBack ||
           time - failed >= GetNextRequestDelay(CurrentSessionRetryCount, State.IsLastConnectionError);
}

Runtime::TimeSpan EventQueue::GetNextRequestDelay(int retryCount, bool isLastConnectionError) {
    if (retryCount == 0) return {};
    const Runtime::TimeSpan base = isLastConnectionError ? CustomAnalyticsSettings::BaseRetryConnectionDelay
                                                         : CustomAnalyticsSettings::BaseRetryCommonDelay;
    return Runtime::TimeSpan::FromSeconds(std::exp(retryCount) * base.TotalSeconds());
}

int EventQueue::GetUnusedCount(Runtime::DateTime readyForTime, const Ids& skipEventIds) const {
    int count = 0;
    for (const auto& [id, entry] : _events) count += entry.CanLeave(readyForTime, skipEventIds);
    return count;
}

std::vector<const AnalyticsEventState*> EventQueue::TryDequeue(Runtime::DateTime readyForTime,
                                                               size_t maxCount, const Ids& skipEventIds) {
    std::vector<const AnalyticsEventState*> batch;
    for (auto& [id, entry] : _events) {
        if (batch.size() == maxCount) break;
        if (!entry.CanLeave(readyForTime, skipEventIds)) continue;
        entry.IsUsed = true;
        batch.push_back(&entry.State);
    }
    return batch;
}

AnalyticsEventState* EventQueue::Lookup(const std::string& id) {
    EventUseState* entry = _events.Find(id);
    return entry ? &entry->State : nullptr;
}

void EventQueue::ReturnToQueue(const std::string& id) {
    _settings.Trace("EventQueue.ReturnToQueue: {0}", id);
    EventUseState* entry = _events.Find(id);
    if (!entry) return;
    _returned.insert(id);
    entry->IsUsed = false;
    ++entry->CurrentSessionRetryCount;
}

void EventQueue::SaveNextReturned() {
    const double now = Engine::Clock::Get().RealTime;
    if (_returned.empty() || now < _nextSaveTime) return;
    _nextSaveTime = now + 1;
    const auto next = _returned.extract(_returned.begin());
    if (const AnalyticsEventState* event = Lookup(next.value())) _stateManager.SaveEvent(*event);
}

void EventQueue::Discard(const std::string& id) {
    _settings.Trace("EventQueue.Discard: {0}", id);
    _stateManager.DeleteEvent(id);
    _events.Remove(id);
}

}  // namespace QL
