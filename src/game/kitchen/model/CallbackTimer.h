#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"
#include "ql/core/CustomTimer.h"
#include "runtime/Delegate.h"

namespace Rerorod {

struct TimerState {
    float Time = 0;
    float Interval = 1;

    /// From 0 to 1; a timer without length is through.
    float NormalizedTime() const { return Interval > 0 ? Time / Interval : 1; }
    float NormalizedTimeToEnd() const { return 1 - NormalizedTime(); }
    std::string ToString() const;
};

/// Counts down once, in the frames of the level's session, and stands still while the game is paused. It
/// calls one action in each frame and another at its end. After that, after RemoveTimer, or when its owner is
/// gone, it is spent for good. Its actions may pause, reset or remove it.
class CallbackTimer : public std::enable_shared_from_this<CallbackTimer> {
    struct Key {};

public:
    using Action = std::function<void()>;

    /// It runs at once, whether the caller keeps it or not.
    static std::shared_ptr<CallbackTimer> Start(Engine::Ref<Engine::Object> owner, float duration,
                                                Action onTimerEnd, Action onTimerTick = {});
    CallbackTimer(Key, Engine::Ref<Engine::Object> owner, float duration)
        : _owner(std::move(owner)), _timer(duration) {}

    Rerorod::TimerState TimerState() const;
    /// The timer is not spent. That holds while it is paused, and inside its end action.
    bool IsActive() const { return _timer.has_value(); }
    /// It has time left to count.
    bool CanGoOn() const { return IsActive() && !_isEnding; }
    bool IsPaused() const { return !_isPlaying; }

    void PlayTimer();
    // These three count the present frame once more, which may end the timer.
    void PauseTimer();
    void Reset(float currTime, float duration);
    void Reset() { Reset(0, TimerState().Interval); }
    /// Calls nobody.
    void RemoveTimer();

    void SetupCallbackAction(Action onTimerEnd, Action onTimerTick);
    void SetDeltaTimeMultiplier(float speedMultiplier) { _speedMultiplier = speedMultiplier; }

    std::string ToString() const;

private:
    Runtime::Action FrameAction();
    void LeaveFrames();
    void Step();

    Engine::Ref<Engine::Object> _owner;
    std::optional<QL::CustomTimer> _timer;
    Action _onTimerEnd;
    Action _onTimerTick;
    float _speedMultiplier = 1;
    bool _isPlaying = false;
    bool _isStepping = false;
    bool _isEnding = false;
};

}  // namespace Rerorod
