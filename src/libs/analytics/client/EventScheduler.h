#pragma once

#include <deque>

#include "libs/analytics/client/EventQueue.h"
#include "libs/analytics/upload/IEventLogger.h"

namespace QL {

/// Decides when events leave, and what becomes of those that fail. A batch goes out every half minute, or as
/// soon as more are ready than one holds. An event that has used up its tries gets one more session, and is
/// then given up and reported. Nothing is sent before the events of earlier runs have been read, one a frame.
class EventScheduler {
public:
    EventScheduler(const CustomAnalyticsSettings& settings, AnalyticsStateManager& stateManager,
                   EventQueue& queue, IEventLogger& logger)
        : _settings(settings), _stateManager(stateManager), _queue(queue), _logger(logger) {}

    void Update();

private:
    bool TryPreloadEvents();
    void OnEventSent(const std::string& id, const EventStatus& status);
    /// False when the event was discarded.
    bool ReturnToQueueOrDiscard(AnalyticsEventState& event, int maxRetryCount, bool isConnectionError);

    const CustomAnalyticsSettings& _settings;
    AnalyticsStateManager& _stateManager;
    EventQueue& _queue;
    IEventLogger& _logger;
    EventQueue::Ids _currentSessionSkipEventIds;
    std::optional<std::deque<std::string>> _preloadEventQueue;
};

}  // namespace QL
