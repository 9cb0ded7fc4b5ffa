#include "ql/cdn/CdnRequest.h"

#include "engine/net/Http.h"
#include "engine/tasks/Waits.h"
#include "ql/core/Log.h"

namespace QL {

namespace {

Engine::Task<WebResponse> Send(std::string url, WebRequestSettings settings) {
    Engine::HttpRequest request{.Url = std::move(url)};
    for (const auto& [name, value] : settings.Headers) request.Headers.Set(name, value);
    request.TimeoutSeconds = static_cast<int>(settings.Timeout.TotalSeconds());
    const std::shared_ptr<Engine::HttpCall> call = Engine::Http::Shared().Send(std::move(request));
    co_await Engine::Until([&] { return call->IsDone(); });
    co_return WebResponse(call);
}

Engine::Task<WebResponse> SendToAny(std::vector<std::string> baseCdns, std::string relativeUrl,
                                    bool isOptional, WebRequestSettings settings) {
    if (baseCdns.empty() || baseCdns.front().empty())
        throw Runtime::ArgumentException("Invalid baseCdnIndex");
    WebResponse response;
    for (const std::string& baseCdn : baseCdns) {
        response = co_await Send(baseCdn + "/" + relativeUrl, settings);
        if (response.IsSuccess()) co_return response;
    }
    if (!isOptional || !(response.IsNotFound() || response.IsForbidden())) {
        Log::TraceErrorFormat(LogTag::Cdn, "OnSendFailed: All requests to '{0}' failed (statusCode: {1})",
                              relativeUrl, response.StatusCode());
    }
    co_return response;
}

}  // namespace

Engine::Promise<WebResponse> CdnRequest::Get(const std::string& relativeUrl, bool isOptional,
                                             const WebRequestSettings& request,
                                             const std::vector<std::string>& cdnOverride) const {
    return SendToAny(cdnOverride.empty() ? _settings.BaseCdns : cdnOverride, relativeUrl, isOptional, request)
        .Result();
}

}  // namespace QL
