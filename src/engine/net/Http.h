#pragma once

#include <memory>

#include "engine/net/HttpCall.h"

namespace Engine {

/// The way to the servers. Requests run side by side and advance only in Poll, which the frame calls once; so
/// no call is ever done when Send returns.
class Http {
public:
    virtual ~Http() = default;

    virtual std::shared_ptr<HttpCall> Send(HttpRequest request) = 0;
    virtual void Poll() = 0;

    /// The one that the program uses: an HttpClient, until somebody sets another.
    static Http& Shared();
    static void SetShared(std::shared_ptr<Http> http);
};

}  // namespace Engine
