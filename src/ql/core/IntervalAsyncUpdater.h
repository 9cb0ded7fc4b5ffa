#pragma once

#include <functional>
#include <optional>

#include "engine/tasks/Cancellation.h"

namespace QL {

/// Calls an action again and again, in game time, from Start until Stop or its own end. Without a start delay
/// the first call happens inside Start. An action that fails is logged and called again when its time comes.
/// Main thread only.
class IntervalAsyncUpdater {
public:
    /// Seconds. One that is no number throws an ArgumentException.
    explicit IntervalAsyncUpdater(std::function<void()> updateAction, float interval = 1,
                                  float startDelay = 0);
    ~IntervalAsyncUpdater() { Stop(); }
    IntervalAsyncUpdater(const IntervalAsyncUpdater&) = delete;

    /// Begins anew when it runs already.
    void Start();
    void Stop();
    /// One call out of turn.
    void Update() const;
    bool IsActive() const { return _cancellation.has_value(); }

private:
    const std::function<void()> _updateAction;
    const float _interval;
    const float _startDelay;
    std::optional<Engine::CancellationSource> _cancellation;
};

}  // namespace QL
