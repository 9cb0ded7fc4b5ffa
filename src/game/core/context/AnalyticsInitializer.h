#pragma once

#include <memory>

namespace QL {
class AdvertisingIdResolver;
}

namespace Rerorod {

class CustomCrashlyticsLogger;
class GameAnalytics;

/// Sets up what tells the game's makers about players and faults, from the settings of the build.
struct AnalyticsInitializer {
    /// Adds it to the application's log. Null on devices without crash reports.
    static std::shared_ptr<CustomCrashlyticsLogger> CreateCrashlyticsLogger();
    static std::unique_ptr<QL::AdvertisingIdResolver> CreateAdvertisingIdResolver();
    static std::unique_ptr<GameAnalytics> CreateGameAnalytics();
};

}  // namespace Rerorod
