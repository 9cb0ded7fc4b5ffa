#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "libs/analytics/client/UserIdTracker.h"
#include "libs/analytics/upload/IEventLogger.h"
#include "libs/analytics/upload/RawEvents.h"

namespace Engine {
class HttpCall;
}

namespace QL {

/// Posts each batch to the server as one JSON document. Only an event that the answer names as a success is
/// delivered: a server that stalls, or answers half or nonsense, has failed the others. The answer may also
/// assign a new user id.
class RemoteEventLogger : public IEventLogger {
public:
    /// Answers that come after `life` was cancelled are not heard.
    RemoteEventLogger(const CustomAnalyticsSettings& settings, UserIdTracker& userIdTracker,
                      const AnalyticsStateManager& stateManager, Engine::CancellationToken life)
        : _settings(settings),
          _userIdTracker(userIdTracker),
          _stateManager(stateManager),
          _life(std::move(life)) {}

    void LogEvents(const std::vector<const AnalyticsEventState*>& events, EventHandler eventHandler) override;

private:
    RawEventRequest CreateRawEventRequest(const AnalyticsEventState& event) const;
    std::shared_ptr<Engine::HttpCall> Send(const std::vector<const AnalyticsEventState*>& events) const;
    Engine::Task<> AwaitAnswer(std::shared_ptr<Engine::HttpCall> call, int32_t revision,
                               std::vector<std::string> ids, EventHandler eventHandler,
                               Engine::CancellationToken life);
    /// What an event's upload came to unless the answer says otherwise.
    EventStatusState HandleRequestResult(const Engine::HttpCall& call) const;
    /// By event id.
    Runtime::OrderedMap<std::string, EventStatusState> HandleLogResponse(const std::string& json,
                                                                         int32_t revision);

    const CustomAnalyticsSettings& _settings;
    UserIdTracker& _userIdTracker;
    const AnalyticsStateManager& _stateManager;
    const Engine::CancellationToken _life;
};

}  // namespace QL
