#pragma once

#include <algorithm>

#include "game/core/analytics/GameAnalytics.h"
#include "libs/analytics/client/CustomAnalytics.h"
#include "support/Player.h"

/// Hears the analytics events of a test's game. It is made before its player:
///
///     AnalyticsRecorder analytics;
///     Player player(Progress::AfterWins(3), analytics.Watch());
///     CHECK(analytics.Last("purchase_revive").EventProperties.Get("quantity") == "1");
class AnalyticsRecorder {
public:
    /// The same launch, with analytics switched on and heard.
    Launch Watch(Launch launch = {}) {
        launch.Arguments.insert(launch.Arguments.end(), {"--flag", "custom_analytics=true"});
        launch.Prepare = [this, prepare = launch.Prepare] {
            if (prepare) prepare();
            Listen();
        };
        return launch;
    }
    /// For a game without a player.
    void Listen() {
        Rerorod::GameAnalytics::Facade().CustomAnalytics->OnEventLogged.Subscribe(
            this, {this, &AnalyticsRecorder::Hear});
    }

    int Count(const std::string& name) const {
        return static_cast<int>(std::ranges::count(Events, name, &QL::AnalyticsEventState::EventName));
    }
    /// Throws when there is none.
    QL::AnalyticsEventState Last(const std::string& name) const {
        const auto found =
            std::ranges::find(Events.rbegin(), Events.rend(), name, &QL::AnalyticsEventState::EventName);
        if (found == Events.rend()) throw Runtime::KeyNotFoundException("No event '" + name + "' was logged");
        return *found;
    }
    /// What the next event would carry.
    std::string UserProperty(const std::string& name) {
        Rerorod::GameAnalytics::Facade().LogEvent("probe");
        return Last("probe").UserProperties.Get(name, "(not set)");
    }

    std::vector<QL::AnalyticsEventState> Events;

private:
    void Hear(const QL::AnalyticsEventState& event) { Events.push_back(event); }
};
