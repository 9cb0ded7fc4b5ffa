#pragma once

#include <memory>

namespace Engine {
class HttpCall;
struct HttpRequest;
}  // namespace Engine

namespace Quenlor {

/// The place for a request that somebody looks after once a frame. The request is aborted when nothing has
/// arrived for too long, and when its place goes.
class TimedRequest {
public:
    static constexpr double StallLimit = 30;

    void Send(Engine::HttpRequest request);
    void Abort() { _running = nullptr; }
    bool IsRunning() const { return _running != nullptr; }
    /// The call once it has ended, which leaves the place empty; otherwise null.
    std::shared_ptr<const Engine::HttpCall> TakeFinished();

private:
    struct Running;

    std::shared_ptr<Running> _running;
};

}  // namespace Quenlor
