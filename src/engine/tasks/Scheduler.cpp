#include "engine/tasks/Scheduler.h"

#include "engine/objects/Console.h"
#include "engine/objects/World.h"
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

void Scheduler::Resume(std::vector<Wait*>& waits) {
    _pass.swap(waits);
    for (Wait* wait : _pass) {
        wait->_cancelled = wait->_token.IsCancelled();
        bool isOver = wait->_cancelled;
        if (!isOver) {
            try {
                isOver = wait->IsOver();
            } catch (...) {
                wait->_failure = Runtime::ExceptionPtr::Current();
                isOver = true;
            }
        }
        if (isOver)
            wait->_caller.resume();
        else
            waits.push_back(wait);
    }
    _pass.clear();
}

void Wait::await_suspend(std::coroutine_handle<> caller) {
    _caller = caller;
    Scheduler& scheduler = World::Get().Scheduler;
    (_phase == Phase::Tasks ? scheduler._tasks : scheduler._frameEnd).push_back(this);
}

Seconds::Seconds(double seconds, CancellationToken token)
    : Wait(Phase::Tasks, std::move(token)), _end(Clock::Get().GameTime + seconds) {}
bool Seconds::IsOver() {
    return Clock::Get().GameTime >= _end;
}

RealSeconds::RealSeconds(double seconds, CancellationToken token)
    : Wait(Phase::Tasks, std::move(token)), _end(Clock::Get().RealTime + seconds) {}
bool RealSeconds::IsOver() {
    return Clock::Get().RealTime >= _end;
}

Promise<> WhenAll(std::vector<Promise<>> promises) {
    if (promises.empty()) return Promise<>::Resolved();
    Promise<> all;
    const auto left = std::make_shared<size_t>(promises.size());
    for (const Promise<>& promise : promises) {
        promise.Then([all, left] {
            if (--*left == 0) all.Resolve();
        });
        promise.Catch([all](const Runtime::ExceptionPtr& exception) { all.Reject(exception); });
    }
    return all;
}

Promise<int> WhenAny(std::vector<Promise<>> promises) {
    Promise<int> any;
    for (size_t i = 0; i < promises.size(); ++i) {
        promises[i].Then([any, i] { any.Resolve(static_cast<int>(i)); });
        promises[i].Catch([any](const Runtime::ExceptionPtr& exception) { any.Reject(exception); });
    }
    return any;
}

}  // namespace Engine
