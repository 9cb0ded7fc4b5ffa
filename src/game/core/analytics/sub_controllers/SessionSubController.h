#pragma once

#include "engine/tasks/Clock.h"
#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/environment/SessionController.h"
#include "libs/analytics/attribution/AppsflyerWrapper.h"
#include "ql/core/SingleInstance.h"

namespace Rerorod {

/// Ends the last session and starts the new one. A new player's first one is told as such, once in a run of
/// the program.
class SessionSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void PostInit() override {
        if (Game().IsFirstSession && !std::exchange(FirstInteraction::Instance().IsLogged, true)) {
            QL::AppsflyerWrapper::LogEvent("first_interaction");
            Analytics().LogFirstInteraction();
        }
        const SessionController& sessions = *Game().SessionController;
        if (sessions.HasPreviousSession()) Analytics().LogSessionEnd(sessions.SessionStartTime());

        QL::AppsflyerWrapper::LogEvent("start_session");
        Analytics().TryLogUpdateVersion();
        Analytics().LogSessionStart(Engine::Clock::Get().UtcNow);
    }

private:
    struct FirstInteraction : QL::SingleInstance<FirstInteraction> {
        bool IsLogged = false;
    };
};

}  // namespace Rerorod
