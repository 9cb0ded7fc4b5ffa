/*
 * Sends a bid request to the exchange over HTTP and sorts the answer into success, empty or error.
 * SendRequest finds the url, checks the payload, logs a shortened copy, posts the JSON and waits.
 * HandleRequestResult then judges the answer and fills the payload when a response could be read.
 * Debug mode is read once per request and steers both the header sent and the way the answer is
 * handled.
 */
#include "libs/ad_network/openrtb/DerozevRequestManager.h"

#include "libs/ad_network/LogUtility.h"
#include "libs/ad_network/openrtb/BidResponse.h"

namespace Quenlor::Ostrel {

DerozevRequestManager::DerozevRequestManager(NetworkContext& context, EndpointManager& endpointManager)
    : IRequestManager(
          context, "Quenlor.DerozevRequestManager",
          {"url = '{0}', connection error", "url = '{0}', protocol error ({1})", "url = '{0}', success"}),
      _endpointManager(endpointManager) {}

Engine::Task<AdResponse> DerozevRequestManager::SendRequest(AdRequestData request) {
    // Offline, no url is asked for. A missing config or domain also gives an empty url, and so
    // ends as NoConnection too.
    const std::string url = IsOnline() ? _endpointManager.CreateRequestUrl() : "";
    if (url.empty()) co_return AdResponse::Empty(request, "NoConnection");
    // The cast wants exactly a BidRequest, which is what DtoFactory puts there. The pointer looks
    // into the coroutine's own copy of the request.
    const auto* bidRequest = std::any_cast<OpenRtb::BidRequest>(&request.Payload);
    if (!bidRequest) {
        _log.Error("SendRequest: invalid payload type = '{0}'",
                   Runtime::ShortTypeName(request.Payload.type()));
        co_return AdResponse::Empty(request, "InvalidPayload");
    }
    LogRequest(url, *bidRequest);

    // Kept for the whole request: if the setting changed during the wait, an explanation could
    // otherwise be read as a bid.
    const bool isDebugMode = _context.Settings.IsDebugModeCallback();
    Engine::HttpRequest post = ForegroundRequest(_context.Settings, url);
    post.Method = Engine::HttpMethod::Post;
    post.Body = DerozevRequestSerializer::Serialize(*bidRequest);
    post.Headers.Set("Content-Type", "application/json");
    if (isDebugMode) post.Headers.Set("KRITTER-DEBUG-SYSTEM", "TRUE");
    const auto sent = Ask(post, request.RequestTimer);
    const HttpAnswer answer = co_await sent;

    std::any payload;
    const ResponseStatus status = HandleRequestResult(answer, isDebugMode, payload);
    co_return AdResponse::From(request, status, answer, post.Body, std::move(payload));
}

// Takes the request by value, because the ids and the ip are shortened in place. The body posted
// is made from the untouched original.
void DerozevRequestManager::LogRequest(const std::string& url, OpenRtb::BidRequest request) const {
    const auto shorten = [](Text& personal) {
        if (personal) personal = Shortened(*personal);
    };
    if (request.device) {
        shorten(request.device->ip);
        shorten(request.device->ifa);
    }
    if (request.user) shorten(request.user->id);
    LogUtility::LogWithoutTruncation(_context.Common, QL::LogType::Log,
                                     "Quenlor.DerozevRequestManager.SendRequest(url = '" + url + "')",
                                     DerozevRequestSerializer::Serialize(request));
}

ResponseStatus DerozevRequestManager::HandleRequestResult(const HttpAnswer& answer, bool isDebugMode,
                                                          std::any& payload) const {
    const std::string& url = answer->Request().Url;
    if (!IsSuccess(answer)) {
        if (IsProtocolError(answer))
            _log.Error("HandleRequestResult: url = '{0}', protocol error ({1})", url, answer->Status());
        else
            _log.Warning("HandleRequestResult: url = '{0}', connection error", url);
        // Both kinds of failure give the same status; only the log tells them apart.
        return ResponseStatus::Error;
    }
    const std::string body = answer->Text();
    if (isDebugMode) {
        LogUtility::LogWithoutTruncation(
            _context.Common, QL::LogType::Warning,
            "Quenlor.DerozevRequestManager.HandleRequestResult(url = '" + url + "')", body);
        return ResponseStatus::Empty;
    }
    _log.Info("HandleRequestResult: url = '{0}', status code = {1}, response = '{2}'", url, answer->Status(),
              body);
    // An answer without a body means no ad, and must not reach the parser, where it would count as
    // an error.
    if (body.empty()) return ResponseStatus::Empty;

    std::optional<OpenRtb::BidResponse> bids;
    if (!DerozevResponseSerializer::TryDeserialize(_context, body, bids)) {
        _log.Error("HandleRequestResult: url = '{0}', response is invalid", url);
        return ResponseStatus::Error;
    }
    // A body of null parses but leaves the payload empty. The status is still Success, and
    // OnAdRequestDone then refuses it as an invalid response.
    if (bids) payload = *std::move(bids);
    return ResponseStatus::Success;
}

}  // namespace Quenlor::Ostrel
