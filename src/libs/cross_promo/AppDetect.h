#pragma once

#include <string>
#include <vector>

#include "runtime/OrderedMap.h"

namespace QL {

/// How a device knows an app.
struct AppConfig {
    std::string IosUrlScheme;
    std::vector<std::string> AndroidBundleIds;  // production, QA
};

/// Tells whether one of our apps is installed. Apps go by the keys of a fixed table; a failure of the device
/// is logged and counts as no.
struct AppDetect {
    static const Runtime::OrderedMap<std::string, AppConfig>& Apps();
    static std::vector<std::string> AvailableAppIds();
    /// Unless forced, the last answer of this run will do.
    static bool IsAppInstalled(const std::string& appId, bool force = false);
};

}  // namespace QL
