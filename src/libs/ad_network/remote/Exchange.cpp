/*
 * Holds what the clients of the exchanges have in common. IRequestManager sends beacons and timed
 * requests through the context's Helper. IServiceManager runs an ad request in two steps,
 * SendRequest and then OnAdRequestDone, which its subclasses supply, and turns an exception from
 * either into an outcome.
 */
#include "libs/ad_network/remote/Exchange.h"

#include "libs/ad_network/LogUtility.h"
#include "libs/ad_network/user/DeviceDetector.h"
#include "runtime/Numbers.h"

namespace Quenlor::Ostrel {

Engine::HttpRequest ForegroundRequest(const AdNetworkSettings& settings, std::string url) {
    Engine::HttpRequest request{.Url = std::move(url),
                                .TimeoutSeconds = Runtime::TruncateToInt32(settings.WebRequestTimeOut)};
    request.Headers.Set("User-Agent", UserAgentProvider::UserAgent());
    return request;
}

Engine::Task<bool> IRequestManager::LoadImpressionImage(std::string url) {
    return SendBeacon(std::move(url), "OnLoadImpressionImageFinished: ");
}

void IRequestManager::SendClickTrackingRequest(std::string url) {
    // Nobody waits for this one: the task is let go, and its result shows only in the log.
    SendBeacon(std::move(url), "OnClickTrackingRequestFinished: ").Forget();
}

Engine::Task<bool> IRequestManager::SendBeacon(std::string url, std::string operation) {
    // The request gets a copy of the address, since the log lines after the wait still need it.
    const auto request = _context.Helper.Send(ForegroundRequest(_context.Settings, url));
    const HttpAnswer answer = co_await request;
    if (IsConnectionError(answer)) {
        _log.Warning(operation + _beaconLines.ConnectionError, WithoutQuery(url));
        co_return false;
    }
    if (IsProtocolError(answer))
        co_return _log.Error(operation + _beaconLines.ProtocolError, WithoutQuery(url), answer->Status());
    _log.Info(operation + _beaconLines.Success, WithoutQuery(url));
    co_return true;
}

bool IRequestManager::IsOnline() const {
    if (_context.Common.IsInternetReachable()) return true;
    _log.Info("SendRequest: invalid internet reachability = '{0}'",
              _context.Common.InternetReachabilityCallback());
    return false;
}

Engine::Task<HttpAnswer> IRequestManager::Ask(Engine::HttpRequest request, RequestTimer timer) {
    const auto stopwatch = timer.StartNew();
    const auto sent = _context.Helper.Send(std::move(request));
    const HttpAnswer answer = co_await sent;
    // The time is recorded whatever the answer is; judging that is left to the caller.
    timer.Record("exchange_request_time", stopwatch);
    co_return answer;
}

Engine::Task<AdOutcome> IServiceManager::ProcessAdRequest(AdRequestType type, AdRequest request) {
    try {
        const auto stopwatch = request.RequestTimer.StartNew();
        // Passed as a copy, because the placement name and the timer are needed again below. The
        // copied timer writes to the same storage.
        const auto sent = SendRequest(type, request);
        const AdResponse response = co_await sent;
        const auto loaded = OnAdRequestDone(response);
        const AdOutcome outcome = co_await loaded;
        // Covers the exchange's answer and all that OnAdRequestDone waits for. It is recorded only
        // when there is an ad to show.
        if (outcome.Ad) request.RequestTimer.Record("full_request_time", stopwatch);
        co_return outcome;
    } catch (...) {
        _context.ReportCaught();
    }
    // Reached only after an exception. There may be no response by then, so the error data is
    // built from the type and the placement alone.
    co_return AdOutcome(CloseReason::Error_UnexpectedException,
                        AdData::ErrorForPlacement(Runtime::ToText(type), request.PlacementName));
}

}  // namespace Quenlor::Ostrel
