#include "engine/tasks/Scheduler.h"

#include "engine/objects/Console.h"
#include "engine/tasks/Clock.h"
#include "engine/tasks/Waits.h"

namespace Engine {

void Scheduler::Post(std::function<void()> action) {
    const std::lock_guard lock(_mutex);
    _posted.push_back(std::move(action));
}

void Scheduler::RunPosted() {
    std::vector<std::function<void()>> posted;
    {
        const std::lock_guard lock(_mutex);
        posted.swap(_posted);
    }
    for (const auto& action : posted) Guard(action);
}

void Scheduler::Resume(std::vector<Waiting>& waits) {
    _pass.swap(waits);
    for (const Waiting& waiting : _pass) {
        if (!waiting.Wait || waiting.Wait->IsOver())
            waiting.Task.resume();
        else
            waits.push_back(waiting);
    }
    _pass.clear();
}

Scheduler& Scheduler::Missing() {
    throw Runtime::InvalidOperationException("Nothing can wait: no game is running");
}

bool Wait::IsOver() {
    _isCancelled = _token.IsCancelled();
    return _isCancelled || !_isOver || _isOver(*this);
}

/// Sixty frames of a sixtieth add up to a little less than a second.
static constexpr double Rounding = 1e-6;

Seconds::Seconds(double seconds, CancellationToken token)
    : Wait(Phase::Tasks, std::move(token),
           [](Wait& self) { return Clock::Get().GameTime >= static_cast<Seconds&>(self)._end - Rounding; }),
      _end(Clock::Get().GameTime + seconds) {}

RealSeconds::RealSeconds(double seconds, CancellationToken token)
    : Wait(Phase::Tasks, std::move(token),
           [](Wait& self) {
               return Clock::Get().RealTime >= static_cast<RealSeconds&>(self)._end - Rounding;
           }),
      _end(Clock::Get().RealTime + seconds) {}

Until::Until(std::function<bool()> condition, CancellationToken token)
    : Wait(Phase::Tasks, std::move(token),
           [](Wait& wait) {
               Until& self = static_cast<Until&>(wait);
               try {
                   return self._condition();
               } catch (...) {
                   self._failure = Runtime::ExceptionPtr::Current();
                   return true;
               }
           }),
      _condition(std::move(condition)) {}

bool Until::await_resume() const {
    if (_failure) _failure.Rethrow();
    return Wait::await_resume();
}

Promise<> WhenAll(std::vector<Promise<>> promises) {
    if (promises.empty()) return Promise<>::Resolved();
    Promise<> all;
    const auto left = std::make_shared<size_t>(promises.size());
    for (const Promise<>& promise : promises) {
        promise.Always([all, left](const Promise<>& ended) {
            if (ended.IsRejected())
                all.Reject(ended.Error());
            else if (--*left == 0)
                all.Resolve();
        });
    }
    return all;
}

Promise<int> WhenAny(std::vector<Promise<>> promises) {
    Promise<int> any;
    for (size_t i = 0; i < promises.size(); ++i) {
        promises[i].Always([any, i](const Promise<>& ended) {
            if (ended.IsRejected())
                any.Reject(ended.Error());
            else
                any.Resolve(static_cast<int>(i));
        });
    }
    return any;
}

}  // namespace Engine
