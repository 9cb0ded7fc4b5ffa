#include "engine/net/Http.h"

#include "engine/net/HttpClient.h"

namespace Engine {

namespace {

std::shared_ptr<Http>& SharedHttp() {
    static std::shared_ptr<Http> shared;
    return shared;
}

}  // namespace

Http& Http::Shared() {
    std::shared_ptr<Http>& shared = SharedHttp();
    if (!shared) shared = std::make_shared<HttpClient>();
    return *shared;
}

void Http::SetShared(std::shared_ptr<Http> http) {
    SharedHttp() = std::move(http);
}

}  // namespace Engine
