#include "libs/ad_system/state/TimedRequest.h"

#include <utility>

#include "engine/net/Download.h"

namespace Quenlor {

struct TimedRequest::Running {
    explicit Running(const Engine::HttpRequest& request) : Call(Engine::StartDownload(request)) {}
    ~Running() { Call->Abort(); }

    const std::shared_ptr<Engine::HttpCall> Call;
};

void TimedRequest::Send(Engine::HttpRequest request) {
    _running = std::make_shared<Running>(request);
    Engine::WatchDownload(_running->Call, StallLimit).Forget();
}

std::shared_ptr<const Engine::HttpCall> TimedRequest::TakeFinished() {
    return _running && _running->Call->IsDone() ? std::exchange(_running, nullptr)->Call : nullptr;
}

}  // namespace Quenlor
