#pragma once

#include <chrono>

namespace Engine {

/// Keeps a main loop in step with real time. It holds the device's frame rate whether or not the display
/// does, and slows down while nothing moves: players look at a still puzzle most of the time, on a battery. A
/// touch or a key wakes it at once.
class FramePacer {
public:
    /// Gives the seconds since the last frame began.
    double BeginFrame();
    /// The seconds that the machine has slept since the last call. They belong to no frame.
    double TakeSleep();
    void WaitForNextFrame(bool isPictureStill);

private:
    using Time = std::chrono::steady_clock;
    /// Half a second at the full rate follows each tick of a countdown. Whole frames fill the other half, so
    /// that the next tick is on time.
    static constexpr int RestingFrameRate = 8;

    static double SleepSinceBoot();

    double _sleep = SleepSinceBoot();
    Time::time_point _begin = Time::now();
    Time::time_point _due = _begin;
    Time::time_point _lastMotion = _begin;
};

}  // namespace Engine
