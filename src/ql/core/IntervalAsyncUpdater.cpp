#include "ql/core/IntervalAsyncUpdater.h"

#include <cmath>

#include "engine/objects/World.h"
#include "engine/tasks/Waits.h"
#include "ql/core/SafeCallWrapper.h"

namespace QL {

namespace {

/// Knows nothing of the updater, which may end in the middle of a wait or of its own action.
Engine::Task<> CallAgainAndAgain(std::function<void()> action, float interval, float startDelay,
                                 Engine::CancellationToken token) {
    bool goesOn = true;
    if (startDelay > 0) goesOn = co_await Engine::Seconds(startDelay, token);
    while (goesOn && Engine::World::Get().IsPlaying()) {
        if (action) SafeCallWrapper::Call(action, "IntervalAsyncUpdater");
        goesOn = co_await Engine::Seconds(interval, token);
    }
}

}  // namespace

IntervalAsyncUpdater::IntervalAsyncUpdater(std::function<void()> updateAction, float interval,
                                           float startDelay)
    : _updateAction(std::move(updateAction)), _interval(interval), _startDelay(startDelay) {
    if (std::isnan(interval) || std::isnan(startDelay))
        throw Runtime::ArgumentException("The interval and the start delay must be numbers");
}

void IntervalAsyncUpdater::Start() {
    Stop();
    const Engine::CancellationToken token = _cancellation.emplace().Token();
    CallAgainAndAgain(_updateAction, _interval, _startDelay, token).Forget();
}

void IntervalAsyncUpdater::Stop() {
    if (!_cancellation) return;
    _cancellation->Cancel();
    _cancellation.reset();
}

void IntervalAsyncUpdater::Update() const {
    if (const auto action = _updateAction) action();  // a copy, as it may end the updater
}

}  // namespace QL
