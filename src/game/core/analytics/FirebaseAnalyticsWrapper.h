#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

namespace Rerorod {

/// Unlike the game's own server, this service keeps the types of values.
struct FirebaseAnalyticsParameter {
    std::string ParameterName;
    std::variant<std::string, double, int64_t> Value;
};

/// The few events that the analytics of the crash-report service get, for steering the makers' advertising.
struct FirebaseAnalyticsWrapper {
    static void LogEvent(const std::string& name, const std::vector<FirebaseAnalyticsParameter>& parameters = {});
};

}  // namespace Rerorod
