#pragma once

#include <functional>
#include <vector>

#include "libs/analytics/client/AnalyticsState.h"

namespace QL {

enum class EventStatusState : int32_t {
    None,
    Success,
    ValidationFailed,
    ServerFailed,
    ConnectionFailed,
    UnknownFailed
};

/// How the upload of one event ended.
struct EventStatus {
    EventStatusState State = EventStatusState::None;
    /// The HTTP status; -1 when no request was made.
    int64_t ResponseCode = -1;
    std::string Error = {};
};

/// Takes batches of events away.
class IEventLogger {
public:
    using EventHandler = std::function<void(const std::string& id, const EventStatus& status)>;

    virtual ~IEventLogger() = default;
    /// The handler hears of each event exactly once, now or later. It may end the event that it hears of.
    virtual void LogEvents(const std::vector<const AnalyticsEventState*>& events,
                           EventHandler eventHandler) = 0;
};

/// For a game without a server: all events count as delivered.
class EmptyEventLogger : public IEventLogger {
public:
    void LogEvents(const std::vector<const AnalyticsEventState*>& events,
                   EventHandler eventHandler) override {
        for (const AnalyticsEventState* event : events)
            eventHandler(std::string(event->Id), {EventStatusState::Success});
    }
};

}  // namespace QL
