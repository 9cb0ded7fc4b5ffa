/*
 * Turns each EpisodeChanged event into one analytics record that carries the episode left behind
 * and the one entered; it keeps no state of its own and sets no user property.
 */
#pragma once

#include "game/core/analytics/records/LevelRecords.h"
#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/events/LevelEvents.h"

namespace Rerorod {

/// Logs the step from one kitchen to the next.
class EpisodeProgressAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override {
        On<EpisodeChanged>([](const EpisodeChanged& change) {
            Analytics().LogEvent(EpisodeChangedEvent(change.PreviousEpisode, change.NewEpisode));
        });
    }
};

}  // namespace Rerorod
