#pragma once

#include "libs/analytics/AnalyticsFacade.h"

namespace Rerorod {

/// Holds the game's one analytics client. The application's context makes it; everybody else writes
/// `GameAnalytics::Facade().LogEvent(PrivacyOpened())`.
class GameAnalytics {
public:
    explicit GameAnalytics(const QL::CustomAnalyticsSettings& settings);

    /// The running game's client.
    static QL::AnalyticsFacade& Facade();

    QL::AnalyticsFacade Amplitude;
};

}  // namespace Rerorod
