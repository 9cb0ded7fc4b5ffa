#include "ql/cdn/WebRequestManager.h"

#include "engine/net/Http.h"
#include "engine/tasks/Waits.h"
#include "ql/log/Log.h"

namespace QL {

namespace {

Engine::HttpHeaders AcceptableHeaders(const WebRequestSettings& settings) {
    Engine::HttpHeaders headers;
    for (const auto& [name, value] : settings.Headers) {
        if (name == "Content-Length") continue;  // the transport counts for itself
        try {
            headers.Set(name, value);
        } catch (const Runtime::ArgumentException&) {
            // Without the value, which may be a password.
            Log::TraceErrorFormat(LogTag::Web, "Failed to set header: '{0}'", name);
        }
    }
    return headers;
}

Engine::Task<> HandOver(std::shared_ptr<const Engine::HttpCall> call, WebRequestManager::Handler handler) {
    co_await Engine::Until([&] { return call->IsDone(); });
    try {
        if (handler) handler(WebResponse(call));
    } catch (...) {
        Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
}

}  // namespace

std::string WebRequest::ToString() const {
    return Runtime::Format("IsValid: {0}, Mode: '{1}', Url: '{2}'", IsValid(), Mode(), Url());
}

WebRequest WebRequestManager::Get(const std::string& url, Handler handler,
                                  const WebRequestSettings& settings) const {
    return Send(url, Engine::HttpMethod::Get, std::move(handler), settings);
}

WebRequest WebRequestManager::Post(const std::string& url, Handler handler,
                                   const WebRequestSettings& settings) const {
    return Send(url, Engine::HttpMethod::Post, std::move(handler), settings);
}

WebRequest WebRequestManager::Put(const std::string& url, Handler handler,
                                  const WebRequestSettings& settings) const {
    return Send(url, Engine::HttpMethod::Put, std::move(handler), settings);
}

WebRequest WebRequestManager::Send(const std::string& url, Engine::HttpMethod method, Handler handler,
                                   const WebRequestSettings& settings) const {
    const std::shared_ptr<const Engine::HttpCall> call =
        Engine::Http::Shared().Send({.Url = url,
                                     .Method = method,
                                     .Headers = AcceptableHeaders(settings),
                                     .Body = settings.Body,
                                     .TimeoutSeconds = static_cast<int>(settings.Timeout.TotalSeconds()),
                                     .PublicKey = settings.CustomSslPublicKey});
    HandOver(call, std::move(handler)).Forget();
    return WebRequest(call);
}

}  // namespace QL
