#pragma once

#include <unordered_set>
#include <vector>

#include "libs/analytics/client/AnalyticsStateManager.h"

namespace QL {

/// The events that the server has not confirmed, in the order in which they came, each with its file. An
/// event is used while it is in a batch without an answer. One that comes back waits the longer, the more
/// often it has failed since the program started.
class EventQueue {
public:
    using Ids = std::unordered_set<std::string>;

    EventQueue(const CustomAnalyticsSettings& settings, AnalyticsStateManager& stateManager);
    EventQueue(const EventQueue&) = delete;

    static AnalyticsEventState CreateEvent(std::string eventName, std::string sessionId,
                                           std::optional<std::string> userId, TextMap userProperties,
                                           TextMap eventProperties);
    /// A new event: it is on the disk when this returns.
    void Enqueue(AnalyticsEventState event);
    /// One that was read from the disk.
    void Restore(AnalyticsEventState event);
    size_t TotalSize() const { return _events.Count(); }

    int GetUnusedCount(Runtime::DateTime readyForTime, const Ids& skipEventIds) const;
    /// The next batch; its events count as used from now on.
    std::vector<const AnalyticsEventState*> TryDequeue(Runtime::DateTime readyForTime, size_t maxCount,
                                                       const Ids& skipEventIds);
    /// Null for an unknown id.
    AnalyticsEventState* Lookup(const std::string& id);
    /// After a failure, which it counts. The event still lies on the disk; its new count follows later.
    void ReturnToQueue(const std::string& id);
    /// Writes the count of one event that has come back, once a second: each write holds the frame until the
    /// disk has it.
    void SaveNextReturned();
    void Discard(const std::string& id);

    static Runtime::TimeSpan GetNextRequestDelay(int retryCount, bool isLastConnectionError);

private:
    struct EventUseState {
        AnalyticsEventState State;
        bool IsUsed = false;
        int CurrentSessionRetryCount = 0;

        bool CanLeave(Runtime::DateTime time, const Ids& skipEventIds) const;
    };

    const CustomAnalyticsSettings& _settings;
    AnalyticsStateManager& _stateManager;
    Runtime::OrderedMap<std::string, EventUseState> _events;
    /// Their counts are not on the disk yet.
    Ids _returned;
    double _nextSaveTime = 0;
};

}  // namespace QL
