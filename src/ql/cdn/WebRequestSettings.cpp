#include "ql/cdn/WebRequestSettings.h"

#include "engine/net/HttpRequest.h"
#include "ql/docs/EncodingUtils.h"

namespace QL {

WebRequestSettings& WebRequestSettings::AddHeader(const std::string& name, std::string value) {
    Headers.Add(name, std::move(value));
    return *this;
}

WebRequestSettings& WebRequestSettings::AddContentTypeHeader(std::string contentType) {
    return AddHeader("Content-Type", std::move(contentType));
}

WebRequestSettings& WebRequestSettings::AddFormContentTypeHeader() {
    return AddContentTypeHeader("application/x-www-form-urlencoded");
}

WebRequestSettings& WebRequestSettings::AddContentLength() {
    return AddHeader("Content-Length", std::to_string(Body.size()));
}

WebRequestSettings& WebRequestSettings::SetFormBody(
    const Runtime::OrderedMap<std::string, std::string>& form) {
    Body.clear();
    for (const auto& [name, value] : form)
        Body += (Body.empty() ? "" : "&") + Engine::EscapeUrl(name) + "=" + Engine::EscapeUrl(value);
    return AddFormContentTypeHeader().AddContentLength();
}

WebRequestSettings& WebRequestSettings::SetJsonBody(std::string json) {
    Body = std::move(json);
    return AddJsonContentTypeHeader().AddContentLength();
}

WebRequestSettings& WebRequestSettings::SetTextBody(std::string text) {
    Body = std::move(text);
    return AddTextContentTypeHeader().AddContentLength();
}

WebRequestSettings& WebRequestSettings::AddBasicAuthorization(const std::string& base64Credentials) {
    return AddHeader("Authorization", BasicPrefix + base64Credentials);
}

WebRequestSettings& WebRequestSettings::AddBasicAuthorization(const std::string& username,
                                                              const std::string& password) {
    return AddBasicAuthorization(EncodingUtils::StringToBase64(username + ":" + password));
}

WebRequestSettings& WebRequestSettings::AddBearerAuthorization(const std::string& token) {
    return AddHeader("Authorization", BearerPrefix + token);
}

WebRequestSettings& WebRequestSettings::AddIfNoneMatch(std::string etag) {
    return AddHeader("If-None-Match", std::move(etag));
}

WebRequestSettings& WebRequestSettings::SetTimeout(Runtime::TimeSpan timeout) {
    Timeout = timeout;
    return *this;
}

WebRequestSettings& WebRequestSettings::SetCustomSslPublicKey(std::string publicKey) {
    CustomSslPublicKey = std::move(publicKey);
    return *this;
}

}  // namespace QL
