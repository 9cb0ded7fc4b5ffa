#include "engine/input/FramePacer.h"

#include <algorithm>
#include <ctime>
#include <thread>
#include <utility>

#include "engine/device/Device.h"
#include "engine/input/WindowEvents.h"

namespace Engine {

using namespace std::chrono_literals;

double FramePacer::BeginFrame() {
    const Time::time_point last = std::exchange(_begin, Time::now());
    return std::chrono::duration<double>(_begin - last).count();
}

double FramePacer::SleepSinceBoot() {
    const auto read = [](clockid_t clock) {
        timespec time = {};
        clock_gettime(clock, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
    };
    return read(CLOCK_BOOTTIME) - read(CLOCK_MONOTONIC);
}

double FramePacer::TakeSleep() {
    const double slept = SleepSinceBoot() - _sleep;
    if (slept < 1) return 0;  // the two clocks are not read at the same moment
    _sleep += slept;
    return slept;
}

void FramePacer::WaitForNextFrame(bool isPictureStill) {
    if (!isPictureStill) _lastMotion = _begin;
    const bool isResting = _begin - _lastMotion >= 500ms;
    // Counted from when the frame was due, so that late wakings do not add up.
    const int rate = isResting ? RestingFrameRate : std::max(Device::Shared().TargetFrameRate, 1);
    _due = std::max(_due + std::chrono::nanoseconds(1s) / rate, Time::now());
    if (!isResting) return std::this_thread::sleep_until(_due);
    if (!WaitForWindowEvent(std::chrono::duration<double>(_due - Time::now()).count())) return;
    _lastMotion = _due = Time::now();
}

}  // namespace Engine
