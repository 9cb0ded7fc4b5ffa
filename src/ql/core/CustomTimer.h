#pragma once

#include "engine/tasks/Clock.h"

namespace QL {

/// Tells work that is asked every frame when its turn has come. Each tick gives true when more than the
/// interval has passed; what is left over counts for the next turn, so that a long frame is made up for.
class CustomTimer {
public:
    explicit CustomTimer(float interval) : Interval(interval) {}
    explicit CustomTimer(Runtime::TimeSpan interval)
        : Interval(static_cast<float>(interval.TotalSeconds())) {}

    bool Tick(float delta) {
        Timer += delta;
        if (Timer <= Interval) return false;
        Timer -= Interval;
        return true;
    }
    /// By the frame's game time.
    bool DeltaTick() { return Tick(Engine::Clock::Get().FrameTime); }
    /// By the frame's real time.
    bool UnscaledDeltaTick() { return Tick(Engine::Clock::Get().RealFrameTime); }

    void Reset() { Timer = 0; }
    void Reset(float interval) { Reset(0, interval); }
    void Reset(float timer, Runtime::TimeSpan interval) {
        Reset(timer, static_cast<float>(interval.TotalSeconds()));
    }
    void Reset(float timer, float interval) {
        Timer = timer;
        Interval = interval;
    }

    float Timer = 0;  // seconds
    float Interval;
};

}  // namespace QL
