#pragma once

#include <string>

#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"

namespace QL {

/// What a request sends along with its address. The operations can be chained.
struct WebRequestSettings {
    /// Throws when the header is there already.
    WebRequestSettings& AddHeader(const std::string& name, std::string value) {
        Headers.Add(name, std::move(value));
        return *this;
    }
    /// The server then answers "304 Not Modified" when it still has the version with that tag.
    WebRequestSettings& AddIfNoneMatch(std::string etag) {
        return AddHeader("If-None-Match", std::move(etag));
    }
    WebRequestSettings& SetTimeout(Runtime::TimeSpan timeout) {
        Timeout = timeout;
        return *this;
    }

    Runtime::OrderedMap<std::string, std::string> Headers;
    /// For the whole request, in full seconds; zero waits for ever.
    Runtime::TimeSpan Timeout;
};

}  // namespace QL
