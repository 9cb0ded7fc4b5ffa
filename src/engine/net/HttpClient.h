#pragma once

#include <vector>

#include "engine/net/Http.h"

namespace Engine {

/// Talks to real servers, over http and https only, and always checks their certificates. A request follows a
/// few redirects, but never from https to http. What is still on its way when the client ends counts as
/// aborted.
class HttpClient : public Http {
public:
    HttpClient();
    ~HttpClient() override;

    std::shared_ptr<HttpCall> Send(HttpRequest request) override;
    void Poll() override;

private:
    class Transfer;

    void* _multi;
    std::vector<std::unique_ptr<Transfer>> _transfers;
};

}  // namespace Engine
