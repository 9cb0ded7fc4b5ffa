#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "runtime/OrderedMap.h"

namespace Engine {

/// Header lines by name, in any letter case.
class HttpHeaders {
public:
    /// Replaces an earlier value. A name or value that would break out of its line throws an
    /// ArgumentException.
    void Set(const std::string& name, std::string value);
    /// Empty when missing.
    const std::string& Get(std::string_view name) const;

    auto begin() const { return _lines.begin(); }
    auto end() const { return _lines.end(); }

private:
    Runtime::OrderedMap<std::string, std::string> _lines;
};

/// For a part of an address or a form: all but letters, digits and "-._~" becomes "%XX".
std::string EscapeUrl(std::string_view text);

enum class HttpMethod : int32_t { Get, Head, Post, Put };

/// What to ask a server for.
struct HttpRequest {
    std::string Url = {};
    HttpMethod Method = HttpMethod::Get;
    HttpHeaders Headers = {};
    std::string Body = {};
    /// For the whole request; 0 waits for ever.
    int TimeoutSeconds = 0;
    /// An answer with a larger body is refused, as is one that would take more than 16 MB of memory.
    int64_t BodyLimit = 256 << 20;
    /// When set, the body of a good answer goes to this file instead of memory. The file appears, or is
    /// replaced, only once the body is complete.
    std::string FilePath = {};
    /// When set, exactly the server that owns this key is trusted, whoever signed its certificate; the form
    /// is that of PublicKeyText. Without it the system's usual checks apply.
    std::string PublicKey = {};
};

}  // namespace Engine
