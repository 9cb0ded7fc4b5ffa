#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Engine {
class HttpCall;
}

namespace QL {

/// How a request ended. One that holds no request reads as a failure without any content.
class WebResponse {
public:
    WebResponse() = default;
    explicit WebResponse(std::shared_ptr<const Engine::HttpCall> call) : _call(std::move(call)) {}

    /// A complete answer with a status from 200 to 299, or 304.
    bool IsSuccess() const;
    bool IsNotModified() const { return StatusCode() == 304; }
    bool IsForbidden() const { return StatusCode() == 403; }
    bool IsNotFound() const { return StatusCode() == 404; }
    /// No answer came, for whatever reason.
    bool IsTimeOut() const;
    /// -1 without a request, 0 without an answer.
    int64_t StatusCode() const;

    const std::string& Url() const;
    const std::string& Data() const;
    const std::string& ETag() const;
    const std::string& Error() const;
    std::string ToString() const;

private:
    std::shared_ptr<const Engine::HttpCall> _call;
};

}  // namespace QL
