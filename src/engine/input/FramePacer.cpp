#include "engine/input/FramePacer.h"

#include <algorithm>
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

void FramePacer::WaitForNextFrame(bool isPictureStill) {
    // Counted from when the frame was due, so that late wakings do not add up.
    const auto frameTime = std::chrono::nanoseconds(1s) / std::max(Device::Shared().TargetFrameRate, 1);
    _due = std::max(_due + frameTime, Time::now());
    std::this_thread::sleep_until(_due);

    if (!isPictureStill) _lastMotion = _begin;
    if (_begin - _lastMotion < 500ms) return;
    if (WaitForWindowEvent(0.05)) _lastMotion = Time::now();
    _due = Time::now();
}

}  // namespace Engine
