/*
 * Counts time on the session's frame callbacks and runs its actions from there. Start sets the
 * actions and plays the timer; each frame then reaches Step, which ticks, calls one action and
 * removes the timer at its end. The frame callback owns a shared pointer, so a playing timer keeps
 * itself alive until it leaves the frames.
 */
#include "game/kitchen/model/CallbackTimer.h"

#include <utility>

#include "game/core/state/GameState.h"
#include "game/core/state/PauseController.h"
#include "game/screens/level/LevelProcessManager.h"
#include "ql/core/MBCallback.h"
#include "ql/log/Log.h"
#include "runtime/Format.h"

namespace Rerorod {

static QL::MBCallback* SessionFrames() {
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    return session ? session->UpdateCallbackTool : nullptr;
}

std::string TimerState::ToString() const {
    return Runtime::Format("Time :{0} Interval: {1}", Time, Interval);
}

std::shared_ptr<CallbackTimer> CallbackTimer::Start(Engine::Ref<Engine::Object> owner, float duration,
                                                    Action onTimerEnd, Action onTimerTick) {
    const auto timer = std::make_shared<CallbackTimer>(Key(), std::move(owner), duration);
    timer->SetupCallbackAction(std::move(onTimerEnd), std::move(onTimerTick));
    timer->PlayTimer();
    return timer;
}

TimerState CallbackTimer::TimerState() const {
    return _timer ? Rerorod::TimerState{_timer->Timer, _timer->Interval} : Rerorod::TimerState();
}

void CallbackTimer::PlayTimer() {
    QL::MBCallback* frames = SessionFrames();
    // A second call while playing must not add another callback. Without a session the timer stays
    // paused, and a later call can still start it.
    if (!IsActive() || _isPlaying || !frames) return;
    frames->AddUpdateCallback(FrameAction());
    _isPlaying = true;
}

void CallbackTimer::PauseTimer() {
    if (!_isPlaying) return;
    // Leaving the frames may drop the last other owner, and Step still needs the object.
    const auto alive = shared_from_this();
    LeaveFrames();
    Step();
}

void CallbackTimer::Reset(float currTime, float duration) {
    if (!_timer) return;
    _timer->Reset(currTime, duration);
    Step();
}

void CallbackTimer::RemoveTimer() {
    const auto alive = shared_from_this();
    LeaveFrames();
    _timer.reset();
    SetupCallbackAction({}, {});
}

void CallbackTimer::SetupCallbackAction(Action onTimerEnd, Action onTimerTick) {
    _onTimerEnd = std::move(onTimerEnd);
    _onTimerTick = std::move(onTimerTick);
}

std::string CallbackTimer::ToString() const {
    return Runtime::Format("{0}/{1}", TimerState().Time, TimerState().Interval);
}

Runtime::Action CallbackTimer::FrameAction() {
    // One that has left the frames is still called in the present one.
    return {this, "step", [self = shared_from_this()] {
                if (self->_isPlaying) self->Step();
            }};
}

void CallbackTimer::LeaveFrames() {
    if (!std::exchange(_isPlaying, false)) return;
    if (QL::MBCallback* frames = SessionFrames()) frames->RemoveUpdateCallback(FrameAction());
}

void CallbackTimer::Step() {
    // An action that pauses or resets the timer gets here again. Returning keeps it from ticking
    // twice and from calling actions within actions.
    if (_isStepping) return;
    if (!_owner || !_timer) return RemoveTimer();

    const auto alive = shared_from_this();
    _isStepping = true;
    // A frame of 0.02 seconds with a multiplier of 2 counts as 0.04.
    _isEnding = _timer->Tick(GameState::Instance().PauseController->CurDeltaTime() * _speedMultiplier);
    try {
        // A copy, as the action may replace itself.
        if (const Action action = _isEnding ? _onTimerEnd : _onTimerTick) action();
    } catch (...) {
        // The exception stops here, so the stepping flag is still cleared and a timer at its end
        // is still removed.
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
    _isStepping = false;
    // The flag was set before the action ran, so a Reset inside the end action does not save the
    // timer.
    if (_isEnding) RemoveTimer();
}

}  // namespace Rerorod
