#pragma once

#include <functional>

#include "engine/net/HttpRequest.h"
#include "ql/cdn/WebRequestSettings.h"
#include "ql/cdn/WebResponse.h"

namespace QL {

/// A request that was started, or none.
class WebRequest {
public:
    WebRequest() = default;
    explicit WebRequest(std::shared_ptr<const Engine::HttpCall> call) : _view(std::move(call)) {}

    bool IsValid() const { return !Mode().empty(); }
    std::string Mode() const { return _view.Mode(); }
    const std::string& Url() const { return _view.Url(); }
    std::string ToString() const;

private:
    WebResponse _view;
};

/// Sends requests to any address. Every outcome reaches the handler, once, in a later frame; whether it is a
/// failure is for the caller to say. What a handler throws is logged. There is no queue and no second try.
class WebRequestManager {
public:
    using Handler = std::function<void(const WebResponse&)>;

    WebRequest Get(const std::string& url, Handler handler, const WebRequestSettings& settings = {}) const;
    WebRequest Post(const std::string& url, Handler handler, const WebRequestSettings& settings = {}) const;
    WebRequest Put(const std::string& url, Handler handler, const WebRequestSettings& settings = {}) const;

private:
    WebRequest Send(const std::string& url, Engine::HttpMethod method, Handler handler,
                    const WebRequestSettings& settings) const;
};

}  // namespace QL
