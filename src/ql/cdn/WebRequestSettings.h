#pragma once

#include <string>

#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"

namespace QL {

/// What a request sends along with its address. The operations can be chained; one that adds a header throws
/// when that header is there already.
struct WebRequestSettings {
    static constexpr const char* BasicPrefix = "Basic ";
    static constexpr const char* BearerPrefix = "Bearer ";

    WebRequestSettings& AddHeader(const std::string& name, std::string value);
    WebRequestSettings& AddContentTypeHeader(std::string contentType);
    WebRequestSettings& AddJsonContentTypeHeader() { return AddContentTypeHeader("application/json"); }
    WebRequestSettings& AddTextContentTypeHeader() { return AddContentTypeHeader("text/plain"); }
    WebRequestSettings& AddFormContentTypeHeader();
    WebRequestSettings& AddContentLength();

    // Each with its content type and length
    WebRequestSettings& SetFormBody(const Runtime::OrderedMap<std::string, std::string>& form);
    WebRequestSettings& SetJsonBody(std::string json);
    WebRequestSettings& SetTextBody(std::string text);

    WebRequestSettings& AddBasicAuthorization(const std::string& base64Credentials);
    WebRequestSettings& AddBasicAuthorization(const std::string& username, const std::string& password);
    WebRequestSettings& AddBearerAuthorization(const std::string& token);
    /// The server then answers "304 Not Modified" when it still has the version with that tag.
    WebRequestSettings& AddIfNoneMatch(std::string etag);
    WebRequestSettings& SetTimeout(Runtime::TimeSpan timeout);
    WebRequestSettings& SetCustomSslPublicKey(std::string publicKey);

    Runtime::OrderedMap<std::string, std::string> Headers;
    std::string Body;
    /// For the whole request, in full seconds; zero waits for ever.
    Runtime::TimeSpan Timeout;
    /// When set, exactly the server that owns this key is trusted.
    std::string CustomSslPublicKey;
};

}  // namespace QL
