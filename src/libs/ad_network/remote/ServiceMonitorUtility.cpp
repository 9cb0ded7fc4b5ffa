/*
 * Answers from the last known state and starts a HEAD request in the background when that state is
 * too old or the caller forces it. The result serves later calls.
 */
#include "libs/ad_network/remote/ServiceMonitorUtility.h"

#include "engine/tasks/Clock.h"

namespace Quenlor::Ostrel {

bool ServiceMonitorUtility::IsServiceAvailable(const std::string& url, bool force) {
    const double now = Engine::Clock::Get().RealTime;
    // With a last check at 100 seconds, the next is due after 400 while the service is up, and
    // after 190 while it is down. The initial minus infinity makes the first call due.
    const bool isDue = _lastCheckTime + (_isServiceAvailable ? IntervalWhileUp : IntervalWhileDown) < now;
    if ((isDue || force) && !url.empty() && !_context.Settings.Platform.empty()) {
        _context.Log.Info("ServiceMonitorUtility.TriggerNewServiceCheck: called");
        // Set before the answer is in, so that unforced calls in the meantime don't start further
        // checks.
        _lastCheckTime = now;
        CheckServiceRoutine(url).Forget();
    }
    return _isServiceAvailable;
}

Engine::Task<> ServiceMonitorUtility::CheckServiceRoutine(std::string url) {
    const QL::PrefixedLog log(_context.Common.LogCallback, "Quenlor.ServiceMonitorUtility");
    log.Info("CheckServiceRoutine: started, url = '{0}'", url);
    const auto request = _context.Helper.Send({.Url = url, .Method = Engine::HttpMethod::Head});
    log.Info("CheckServiceRoutine: send request, url = '{0}'", url);
    const HttpAnswer answer = co_await request;
    // An error status from the expected set also counts as up.
    _isServiceAvailable = IsSuccess(answer) || _expectedResponseCodes.contains(answer->Status());
    log.Info("CheckServiceRoutine: request finished, url = '{0}', success = {1}, _isServiceAvailable = {2}",
             url, IsSuccess(answer), _isServiceAvailable);
    log.Info("CheckServiceRoutine: finished, url = '{0}'", url);
}

}  // namespace Quenlor::Ostrel
