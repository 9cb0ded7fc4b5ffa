#pragma once

#include <functional>

#include "game/core/state/StateController.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct TimeControllerState;

/// Where the login service puts its server's clock while it knows it. The game then lives by that clock,
/// which no player can set.
struct ServerClock {
    static ServerClock& Get();

    /// Empty while there is none.
    std::function<Runtime::DateTime()> UtcNow;
};

/// The game's clock: everything that takes time (lives, boosters, sales, events) asks it and not the device.
/// It starts from the device's date, corrected by what a server last said, and goes on by real time, so that
/// changing the date of a running game gains nothing. Testers can shift it. When it has gone back, since the
/// last save or in a running game, all controllers hear of it before they look at it. They hear of a negative
/// time when it returns from a date that cannot have been right, as after an empty battery.
class TimeController : public StateController<TimeControllerState> {
public:
    explicit TimeController(GameState& owner);
    ~TimeController() override;

    /// True from the end of loading on.
    bool IsAvailable() const { return _isRunning; }
    /// UTC, as of the present frame.
    Runtime::DateTime InterpolatedTime() const { return _lastInterpolatedTime; }
    /// The time of the present frame in the device's time zone.
    Runtime::DateTime TimeZoneTime() const { return _timeZoneTime; }
    /// Whole hours; half ones go to the even neighbour.
    static int32_t TimeZoneHoursOffset();
    /// Days since 1970.
    int32_t InterpolatedDay() const;
    int32_t TimeZoneInterpolatedDay() const;
    /// The clock at the last save.
    Runtime::DateTime LastSavedTime() const;
    bool HasValidState() const { return _state != nullptr; }
    static bool IsNetworkAvailable();

    /// Seconds by which testers shift the clock; always 0 in production.
    int32_t TimeCheatOffsetInSeconds() const;
    void SetTimeCheatOffsetInSeconds(int32_t seconds);
    void AddDays(int32_t value) { AddSeconds(value * 86'400); }
    void AddHours(int32_t value) { AddSeconds(value * 3'600); }
    void AddMinutes(int32_t value) { AddSeconds(value * 60); }
    void AddSeconds(int32_t value) { SetTimeCheatOffsetInSeconds(TimeCheatOffsetInSeconds() + value); }

    void PostLoad() override;
    void Update() override;
    void Reset() override;
    void OnAppFocus(bool inFocus) override;
    /// What the clock showed stays as it was.
    void OnClockSetBack(Runtime::TimeSpan) override {}

private:
    void StartFrom(Runtime::DateTime time);
    void UpdateTimes();

    bool _isRunning = false;
    Runtime::DateTime _startTime;
    double _startRealTime = 0;
    Runtime::DateTime _lastInterpolatedTime{2022, 5, 15, 8};
    Runtime::DateTime _timeZoneTime;
};

}  // namespace Rerorod
