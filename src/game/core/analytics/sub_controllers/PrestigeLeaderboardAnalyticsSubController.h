/*
 * Forwards the start and the finish of prestige leaderboard events to analytics. Init subscribes
 * to the two signals of the leaderboard controller itself, and each handler logs one named event;
 * the finish also carries the player's place.
 */
#pragma once

#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"

namespace Rerorod {

/// Logs the start and the end of the competitions in prestige rounds.
class PrestigeLeaderboardAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override {
        using Self = PrestigeLeaderboardAnalyticsSubController;
        Game().PrestigeLeaderboardController->OnEventStarted.Subscribe(this, {this, &Self::OnEventStarted});
        Game().PrestigeLeaderboardController->OnEventFinished.Subscribe(this, {this, &Self::OnEventFinished});
    }

private:
    // Start and finish send the same type, so the two can be paired by type and event id.
    static constexpr const char* EventType = "PrestigeEvent";

    void OnEventStarted(const std::string& eventId) {
        Analytics().LogEvent("event_started", {{"type", EventType}, {"event_id", eventId}});
    }
    void OnEventFinished(const CompleteEventInfo& info) {
        Analytics().LogEvent("event_finished",
                             {{"type", EventType}, {"event_id", info.EventId}, {"player_place", info.Place}});
    }
};

}  // namespace Rerorod
