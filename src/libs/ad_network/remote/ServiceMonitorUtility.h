#pragma once

#include "libs/ad_network/NetworkContext.h"

namespace Quenlor::Ostrel {

/// Tells at once whether a service was up when it was last looked at, and looks again in the background when
/// that is long ago: sooner while it is down. Before the first answer it counts as down.
class ServiceMonitorUtility {
public:
    static constexpr double IntervalWhileUp = 5 * 60;
    static constexpr double IntervalWhileDown = 1.5 * 60;

    /// The codes are errors with which the service shows that it is there.
    ServiceMonitorUtility(NetworkContext& context, std::set<int64_t> expectedResponseCodes)
        : _context(context), _expectedResponseCodes(std::move(expectedResponseCodes)) {}

    bool IsServiceAvailable(const std::string& url, bool force);

private:
    Engine::Task<> CheckServiceRoutine(std::string url);

    NetworkContext& _context;
    const std::set<int64_t> _expectedResponseCodes;
    double _lastCheckTime = -INFINITY;
    bool _isServiceAvailable = false;
};

}  // namespace Quenlor::Ostrel
