#include "ql/cdn/CdnRequest.h"

#include "engine/tasks/Task.h"
#include "ql/cdn/WebRequestManager.h"
#include "ql/log/Log.h"
#include "runtime/Text.h"

namespace QL {

namespace {

Engine::Promise<WebResponse> Send(const std::string& url, const WebRequestSettings& settings) {
    const Engine::Promise<WebResponse> answer;
    WebRequestManager().Get(
        url, [answer](const WebResponse& response) { answer.Resolve(response); }, settings);
    return answer;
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

ImageValidateException::ImageValidateException(const std::vector<std::string>& imagePaths,
                                               Runtime::ExceptionPtr inner)
    : WrapperException(
          "Image validation failed! \n'Invalid Images: \n" + Runtime::Join("\n", imagePaths) + "'",
          std::move(inner)) {}

Engine::Promise<WebResponse> CdnRequest::Get(const std::string& relativeUrl, bool isOptional,
                                             const WebRequestSettings& request,
                                             const std::vector<std::string>& cdnOverride) const {
    return SendToAny(cdnOverride.empty() ? _settings.BaseCdns() : cdnOverride, relativeUrl, isOptional,
                     request)
        .Result();
}

}  // namespace QL
