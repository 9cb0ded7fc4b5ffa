/*
 * Fetches one native ad from Epom and sorts the answer into success, empty or error. SendRequest
 * runs the stages in order: it checks the preconditions, picks the placement key, lets CreateUrl
 * turn the query builder's parameters into an address, awaits the answer and hands it to
 * HandleRequestResult. That method returns a status and fills the payload through its out
 * parameter, and both go into the AdResponse. Failures known before sending end the coroutine
 * early with an empty response and a reason such as NoConfig.
 */
#include "libs/ad_network/epom/EpomRequestManager.h"

#include "libs/ad_network/LogUtility.h"
#include "libs/ad_network/epom/EpomResponse.h"

namespace Quenlor::Ostrel {

EpomRequestManager::EpomRequestManager(NetworkContext& context, const EpomQueryBuilder& queryBuilder,
                                       AppConfigProvider& configProvider)
    : IRequestManager(
          context, "Quenlor.EpomRequestManager",
          {"connection error, url = '{0}'", "protocol error = {1}, url = '{0}'", "success, url = '{0}'"}),
      _queryBuilder(queryBuilder),
      _configProvider(configProvider) {}

Engine::Task<AdResponse> EpomRequestManager::SendRequest(AdRequestData request) {
    if (!IsOnline() || _context.Settings.Addresses.Epom.empty())
        co_return AdResponse::Empty(request, "NoConnection");
    const std::optional<AdAppConfig>& app = _configProvider.CurrentConfig();
    if (!app) {
        _log.Error("SendRequest: config is not available");
        co_return AdResponse::Empty(request, "NoConfig");
    }
    const std::optional<std::string> placementKey = TryGetPlacementKey(request, *app);
    if (!placementKey) {
        _log.Error("SendRequest: no placement key found");
        co_return AdResponse::Empty(request, "NoPlacementKey");
    }

    const std::string url = CreateUrl(*placementKey);
    // Only the address without its query goes to the log, although the full url is sent and passed
    // on to the response.
    _log.Info("SendRequest: placementKey = {0}, url = {1}", *placementKey, WithoutQuery(url));
    const auto sent = Ask(ForegroundRequest(_context.Settings, url), request.RequestTimer);
    const HttpAnswer answer = co_await sent;

    std::any payload;
    const ResponseStatus status = HandleRequestResult(answer, payload);
    const AdResponse response = AdResponse::From(request, status, answer, url, std::move(payload));
    _log.Info("HandleRequestResult: invoke onRequestDone, responseStatus = {0}, errorName = {1}, url = {2}",
              status, response.Error.ErrorName, WithoutQuery(url));
    co_return response;
}

std::optional<std::string> EpomRequestManager::TryGetPlacementKey(const AdRequestData& request,
                                                                  const AdAppConfig& app) {
    const std::string& key = app.DefaultPlacementKey(request.IsRewardedAd);
    // An empty key counts as none, so SendRequest stops with NoPlacementKey instead of asking with
    // a blank one.
    if (key.empty()) return {};
    return key;
}

std::string EpomRequestManager::CreateUrl(const std::string& placementKey) const {
    const QueryParams query = _queryBuilder.CreateQueryParams(placementKey);
    for (const auto& [key, value] : query) {
        // A null parameter is reported but stops nothing: the loop goes on to name further nulls,
        // and the url is still built from the whole query.
        if (value) continue;
        _context.Common.LogExceptionCallback(Runtime::ExceptionPtr::Make<Runtime::Exception>(
            "Quenlor.EpomRequestManager.SendRequest: Something went wrong. query param '" + key +
            "' is null"));
    }
    return AddQueryParams(_context.Settings.Addresses.Epom + "/ads-api-native", query);
}

ResponseStatus EpomRequestManager::HandleRequestResult(const HttpAnswer& answer, std::any& payload) const {
    const std::string url = WithoutQuery(answer->Request().Url);
    // Tested before IsSuccess, so that what fails the next test can be logged as a connection
    // error.
    if (IsProtocolError(answer)) {
        _log.Error("HandleRequestResult: protocol error = {0}, url = '{1}'", answer->Status(), url);
        return ResponseStatus::Error;
    }
    if (!IsSuccess(answer)) {
        _log.Warning("HandleRequestResult: connection error, url = '{0}'", url);
        return ResponseStatus::Error;
    }
    const std::string body = answer->Text();
    _log.Info("HandleRequestResult: status code = {0}, url = '{1}', response = '{2}'", answer->Status(), url,
              body);
    if (body.empty()) {
        _log.Warning("HandleRequestResult: response is empty, url = '{0}'", url);
        return ResponseStatus::Empty;
    }
    const std::optional<EpomResponse> ad = EpomResponseSerializer::TryDeserialize(_context, body);
    if (!ad) {
        _log.Error("HandleRequestResult: response is invalid, url = '{0}'", url);
        return ResponseStatus::Error;
    }
    // The payload is set before the type is judged, so an ad of another type, say 'banner', comes
    // back as Error with its payload filled. Callers must go by the status.
    payload = *ad;
    if (ad->Type == "native") return ResponseStatus::Success;
    _log.Error("HandleRequestResult: response type is not 'native', it is '{0}', url = '{1}'", ad->Type, url);
    return ResponseStatus::Error;
}

}  // namespace Quenlor::Ostrel
