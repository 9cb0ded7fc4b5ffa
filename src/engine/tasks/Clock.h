#pragma once

#include <cstdint>

#include "runtime/DateTime.h"

namespace Engine {

/// The times that the game lives by. They move together, once a frame, and stand still inside it:
/// game time is scaled and stops at time scale 0; real time runs from the program's start and never stops;
/// the date is the device's, which its owner may have set wrong.
class Clock {
public:
    /// The running game's clock.
    static Clock& Get();

    double GameTime = 0;
    double RealTime = 0;
    float FrameTime = 0;      // seconds of game time since the last frame
    float RealFrameTime = 0;  // the same, unscaled
    float TimeScale = 1;
    int64_t FrameCount = 0;

    Runtime::DateTime UtcNow = SystemUtcNow();
    Runtime::DateTime LocalNow() const { return UtcNow.ToLocalTime(); }

    void Advance(double seconds);
    static Runtime::DateTime SystemUtcNow();
};

}  // namespace Engine
