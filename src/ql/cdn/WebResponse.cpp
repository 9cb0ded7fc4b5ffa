/*
 * Reads the outcome of an HTTP call through the shared pointer that the response holds. A response
 * without a call gives empty strings, false and -1 instead of failing.
 */
#include "ql/cdn/WebResponse.h"

#include "engine/graphics/PictureFiles.h"
#include "engine/graphics/Texture.h"
#include "engine/net/HttpCall.h"
#include "runtime/Format.h"

namespace QL {

// Getters return it by reference, so it has to outlive them; a local empty string would dangle.
static const std::string None;

bool WebResponse::IsSuccess() const {
    // Whole division keeps the hundreds: 204 / 100 is 2 and passes, 302 / 100 is 3 and fails, 304
    // passes by its own test.
    return _call && _call->Result() == Engine::HttpResult::Success &&
           (_call->Status() / 100 == 2 || IsNotModified());
}

bool WebResponse::IsTimeOut() const {
    return _call && _call->Result() == Engine::HttpResult::ConnectionError;
}

int64_t WebResponse::StatusCode() const {
    return _call ? _call->Status() : -1;
}

const std::string& WebResponse::Url() const {
    return _call ? _call->Request().Url : None;
}

const std::string& WebResponse::Data() const {
    return _call ? _call->Body() : None;
}

std::string WebResponse::DataAsText() const {
    return _call ? _call->Text() : None;
}

std::shared_ptr<Engine::Texture> WebResponse::DataAsTexture2D() const {
    // A FormatException becomes null; other exceptions reach the caller.
    try {
        return Engine::Texture::Decode(Engine::PictureFiles::RequireBitmap(Data()));
    } catch (const Runtime::FormatException&) {
        return nullptr;
    }
}

const std::string& WebResponse::ETag() const {
    return _call ? _call->Headers().Get("ETag") : None;
}

const std::string& WebResponse::Error() const {
    return _call ? _call->Error() : None;
}

std::string WebResponse::ToString() const {
    return Runtime::Format(
        "Mode: '{0}', Url: '{1}', IsSuccess: {2}, IsTimeOut: {3}, StatusCode: {4}, Error: '{5}'", Mode(),
        Url(), IsSuccess(), IsTimeOut(), StatusCode(), Error());
}

}  // namespace QL
