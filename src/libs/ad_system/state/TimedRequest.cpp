#include "libs/ad_system/state/TimedRequest.h"

#include <utility>

#include "engine/net/Http.h"
#include "engine/tasks/Clock.h"

namespace Quenlor {

struct TimedRequest::Running {
    explicit Running(Engine::HttpRequest request) : Call(Engine::Http::Shared().Send(std::move(request))) {}
    ~Running() { Call->Abort(); }

    const std::shared_ptr<Engine::HttpCall> Call;
    int64_t Received = 0;
    double LastArrival = Engine::Clock::Get().RealTime;
};

void TimedRequest::Send(Engine::HttpRequest request) {
    _running = std::make_shared<Running>(std::move(request));
}

std::shared_ptr<const Engine::HttpCall> TimedRequest::TakeFinished() {
    if (!_running) return nullptr;
    Engine::HttpCall& call = *_running->Call;
    const double now = Engine::Clock::Get().RealTime;
    if (std::exchange(_running->Received, call.DownloadedBytes()) != call.DownloadedBytes())
        _running->LastArrival = now;
    if (now - _running->LastArrival > StallLimit) call.Abort();
    return call.IsDone() ? std::exchange(_running, nullptr)->Call : nullptr;
}

}  // namespace Quenlor
