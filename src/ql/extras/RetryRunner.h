#pragma once

#include <cmath>
#include <functional>

#include "engine/tasks/Waits.h"

namespace QL {

/// Repeats an attempt until its result passes a check, with pauses of 1, 2.7, 7.4… seconds of game time. The
/// attempt may take its time; it reports back through OnIterationFinished or ForceFinish. The last result
/// reaches the caller even when it is a failure, unless that is not wanted. Whoever starts anew, or lets the
/// runner go, calls off the attempts that are still to come.
template <class T>
class RetryRunner {
public:
    using Attempt = std::function<void(RetryRunner& runner)>;

    RetryRunner() = default;
    RetryRunner(const RetryRunner&) = delete;
    ~RetryRunner() { Reset(); }

    void Handle(Attempt attempt, std::function<bool(const T&)> check,
                std::function<void(const T&)> resultCallback, bool alwaysTriggerLastIteration = true,
                int retryCount = 4) {
        Reset();
        _attempt = std::move(attempt);
        _check = std::move(check);
        _resultCallback = std::move(resultCallback);
        _alwaysTriggerLastIteration = alwaysTriggerLastIteration;
        _retryCount = retryCount;
        _isFinished = false;
        Run();
    }
    void Reset() {
        _isFinished = true;
        _retryIteration = -1;
        _pause.Cancel();
    }
    bool IsFinished() const { return _isFinished; }

    void OnIterationFinished(const T& result) { Finish(result, false); }
    /// Gives up when the result is a failure.
    void ForceFinish(const T& result) { Finish(result, true); }

private:
    // What is called here may start the runner anew, or end it: the call keeps its own copy.
    void Run() {
        const Attempt attempt = _attempt;
        attempt(*this);
    }
    void Finish(const T& result, bool isLast) {
        const bool isGood = _check(result);
        if (!isGood && ++_retryIteration < _retryCount && !isLast) {
            _pause.Cancel();  // an attempt may report twice
            _pause = Engine::CancellationSource();
            Retry(std::exp(static_cast<float>(_retryIteration)), _pause.Token()).Forget();
        } else if (isGood || _alwaysTriggerLastIteration) {
            Reset();
            if (const auto callback = _resultCallback) callback(result);
        }
    }
    Engine::Task<> Retry(float delay, Engine::CancellationToken token) {
        // Not inside the condition: g++ 12 loses a wait there when the coroutine has no variables.
        const bool goesOn = co_await Engine::Seconds(delay, token);
        if (goesOn) Run();
    }

    Attempt _attempt;
    std::function<bool(const T&)> _check;
    std::function<void(const T&)> _resultCallback;
    bool _alwaysTriggerLastIteration = true;
    int _retryCount = 4;
    int _retryIteration = -1;
    bool _isFinished = true;
    Engine::CancellationSource _pause;
};

}  // namespace QL
