#pragma once

#include "services/Services.h"
#include "services/crash_reports/ICrashReports.h"

namespace Rerorod {

/// A name, and a text or a number: unlike the game's own server, this service keeps the types of values.
using FirebaseAnalyticsParameter = Services::EventParameter;

/// The few events that the crash-report service counts, by which the makers steer their advertising.
struct FirebaseAnalyticsWrapper {
    static void LogEvent(const std::string& name,
                         const std::vector<FirebaseAnalyticsParameter>& parameters = {}) {
        Services::Get<Services::ICrashReports>().LogEvent(name, parameters);
    }
};

}  // namespace Rerorod
