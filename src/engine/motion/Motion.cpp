/*
 * Moves one motion along its own time line of delay and rounds, and reports on the way. Advance
 * turns passing seconds into a moment, and MoveTo does the work: begin once, show, update,
 * complete, end. Since callbacks may move or kill the motion, MoveTo compares turns after them and
 * gives up when another call has taken over.
 */
#include "engine/motion/Motion.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Console.h"
#include "engine/tasks/Clock.h"

namespace Engine {

/// While it runs, the function is out of its place: it may be replaced there, and does not call itself.
static void Call(std::function<void()>& function) {
    if (!function) return;
    std::function<void()> running = std::move(function);
    function = nullptr;
    Guard(running);
    // An emptied place gets the old function back, so clearing it from inside the call does not
    // last.
    if (!function) function = std::move(running);
}

int64_t Motion::Micros(double seconds) {
    // Capped at 1e9 seconds, so the product fits the integer. Negative values and NaN give 0.
    return seconds > 0 ? std::llround(std::min(seconds, 1e9) * 1e6) : 0;
}

int64_t Motion::Length() const {
    const int64_t round = RoundLength();
    // Endless loops of an empty round still end, right after the delay.
    if (Loops < 0 && round > 0) return Endless;
    return Delay + round * std::max(Loops, 1);
}

void Motion::StartClock() {
    _startFrame = Clock::Get().FrameCount;
}

void Motion::Advance(double seconds) {
    if (IsPaused || IsComplete) return;
    // Summed up unrounded, so steps below a microsecond are not lost.
    _played += seconds * static_cast<double>(TimeScale);
    MoveTo(std::min(Micros(_played), Length()), true);
}

void Motion::MoveTo(int64_t time, bool withCallbacks) {
    if (!IsActive) return;
    if (Target.IsDestroyed()) return End(Ending::Silent);
    const int turn = ++_turn;
    Time = time;
    if (time < Delay && !_isStarted) return;
    // Rewind leaves this flag set, so OnStart and Begin come once in a motion's life.
    if (!std::exchange(_isStarted, true)) {
        if (withCallbacks) Call(OnStart);
        if (Turn() != turn) return;
        Begin();
    }

    const int64_t length = RoundLength(), played = std::max<int64_t>(time - Delay, 0);
    const int64_t last = Loops < 0 ? Endless : std::max(Loops, 1) - 1;
    // The end belongs to the last round. With 3 rounds of 2 seconds, 6 / 2 = 3 is held to 2, which
    // shows second 2 of that round and not the start of a fourth.
    const int64_t round = length == 0 ? 0 : std::min(played / length, last);
    Show(round, played - round * length, withCallbacks);
    if (withCallbacks && Turn() == turn) Call(OnUpdate);
    if (Turn() != turn || IsComplete || time < Length()) return;

    IsComplete = true;
    if (withCallbacks) Call(OnComplete);
    if (Turn() == turn && KillsItself && !IsNested) End(Ending::Reported);
}

void Motion::Complete(bool withCallbacks) {
    if (!IsComplete && Length() != Endless) MoveTo(Length(), withCallbacks);
}

void Motion::Rewind() {
    // Tells a MoveTo further up the call stack to stop.
    ++_turn;
    if (_isStarted && Time >= 0 && !Target.IsDestroyed()) ShowBeginning();
    BeginRound();
    Time = -1;
    _played = 0;
}

void Motion::End(Ending ending) {
    if (!std::exchange(IsActive, false)) return;
    if (ending == Ending::Reported) Call(OnKill);
}

void Motion::Clear() {
    OnStart = OnUpdate = OnComplete = OnKill = nullptr;
}

float Motion::ShareAt(int64_t round, int64_t time) const {
    const int64_t length = RoundLength();
    const double share = length == 0 ? 1 : static_cast<double>(time) / static_cast<double>(length);
    // The time is turned round, not the result, so the way back retraces the way there: a quarter
    // into it, OutQuad stands at 0.9375.
    return Ease.At(static_cast<float>(GoesBack(round) ? 1 - share : share));
}

}  // namespace Engine
