#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Engine {
class HttpCall;
class Texture;
}  // namespace Engine

namespace QL {

/// How a request ended. One that holds no request reads as a failure without any content.
class WebResponse {
public:
    WebResponse() = default;
    explicit WebResponse(std::shared_ptr<const Engine::HttpCall> call) : _call(std::move(call)) {}

    /// A complete answer with a status from 200 to 299, or 304.
    bool IsSuccess() const;
    bool IsOk() const { return StatusCode() == 200; }
    bool IsNotModified() const { return StatusCode() == 304; }
    bool IsUnauthorized() const { return StatusCode() == 401; }
    bool IsForbidden() const { return StatusCode() == 403; }
    bool IsNotFound() const { return StatusCode() == 404; }
    bool IsConflict() const { return StatusCode() == 409; }
    /// No answer came, for whatever reason.
    bool IsTimeOut() const;
    /// -1 without a request, 0 without an answer.
    int64_t StatusCode() const;

    /// The transport's name.
    std::string Mode() const { return _call ? "Http" : ""; }
    const std::string& Url() const;
    const std::string& Data() const;
    std::string DataAsText() const;
    /// Null when the body is no picture.
    std::shared_ptr<Engine::Texture> DataAsTexture2D() const;
    const std::string& ETag() const;
    const std::string& Error() const;
    std::string ToString() const;

private:
    std::shared_ptr<const Engine::HttpCall> _call;
};

}  // namespace QL
