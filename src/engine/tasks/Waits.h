#pragma once

#include <concepts>
#include <coroutine>
#include <functional>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Scheduler.h"
#include "engine/tasks/Task.h"

namespace Engine {

/// A task's stay in the scheduler. Awaiting one gives true when its condition came, false when it was
/// cancelled.
class [[nodiscard]] Wait {
public:
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> caller) {
        Scheduler& scheduler = Scheduler::Get();
        const bool isOverWhenAsked = !_isOver && !_token.CanBeCancelled();
        (_phase == Phase::Tasks ? scheduler._tasks : scheduler._frameEnd)
            .push_back({caller, isOverWhenAsked ? nullptr : this});
    }
    bool await_resume() const { return !_isCancelled; }

protected:
    enum class Phase : uint8_t { Tasks, FrameEnd };
    /// Asked once a frame; a wait without one is over when it is asked.
    using Condition = bool (*)(Wait& self);

    Wait(Phase phase, CancellationToken token, Condition isOver = nullptr)
        : _phase(phase), _isOver(isOver), _token(std::move(token)) {}
    ~Wait() = default;

private:
    friend class Scheduler;
    bool IsOver();

    Phase _phase;
    bool _isCancelled = false;
    Condition _isOver;
    CancellationToken _token;
};

/// The next frame's turn of the waiting tasks.
struct NextFrame final : Wait {
    explicit NextFrame(CancellationToken token = {}) : Wait(Phase::Tasks, std::move(token)) {}
};

/// The end of this frame, after drawing.
struct FrameEnd final : Wait {
    explicit FrameEnd(CancellationToken token = {}) : Wait(Phase::FrameEnd, std::move(token)) {}
};

/// So many seconds of game time, which stands still when the game's time scale is 0.
class Seconds final : public Wait {
public:
    explicit Seconds(double seconds, CancellationToken token = {});

private:
    double _end;
};

/// So many seconds of real time.
class RealSeconds final : public Wait {
public:
    explicit RealSeconds(double seconds, CancellationToken token = {});

private:
    double _end;
};

/// Until the condition holds: it is asked once a frame, from the next one on. What it throws reaches the
/// task.
class Until final : public Wait {
public:
    explicit Until(std::function<bool()> condition, CancellationToken token = {});
    bool await_resume() const;

private:
    std::function<bool()> _condition;
    Runtime::ExceptionPtr _failure;
};

/// Ends when all have ended; fails with the first failure, at once, while the others run on.
Promise<> WhenAll(std::vector<Promise<>> promises);
/// Ends with the first that ends, and gives its position.
Promise<int> WhenAny(std::vector<Promise<>> promises);
/// The promise's outcome without its value.
template <class T>
Promise<> Outcome(const Promise<T>& promise) {
    Promise<> outcome;
    promise.Always([outcome](const Promise<T>& promise) {
        if (promise.IsResolved())
            outcome.Resolve();
        else
            outcome.Reject(promise.Error());
    });
    return outcome;
}

template <class... T>
Promise<> WhenAll(const Task<T>&... tasks) {
    return WhenAll(std::vector<Promise<>>{Outcome(tasks.Result())...});
}
template <class... T>
Promise<int> WhenAny(const Task<T>&... tasks) {
    return WhenAny(std::vector<Promise<>>{Outcome(tasks.Result())...});
}

}  // namespace Engine
