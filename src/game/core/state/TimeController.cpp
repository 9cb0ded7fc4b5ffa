#include "game/core/state/TimeController.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "engine/device/Device.h"
#include "engine/files/Preferences.h"
#include "engine/objects/World.h"
#include "game/basics/Configs.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeControllerState.h"
#include "ql/docs/TimeUtils.h"
#include "runtime/Numbers.h"

namespace Rerorod {

using Engine::Clock;
using Runtime::DateTime;
using Runtime::TimeSpan;

namespace {

/// Clocks drift apart, and a server's answer is older by its journey.
constexpr TimeSpan ClockNoise(10 * TimeSpan::TicksPerSecond);
/// Not in the save, which follows the player to other devices.
constexpr const char* DeviceLagKey = "clock_lag";

/// The game is younger than this: whatever clock shows an earlier date is wrong. After an empty battery some
/// systems begin with the day of their own last update, so each release may raise it.
const DateTime EarliestDate(2026, 12, 1);
/// No clock is wrong by more. It also stands for an error that nobody knows, that of a new player's first
/// date.
constexpr TimeSpan Ages(1'000'000 * TimeSpan::TicksPerDay);

bool IsSetBack(DateTime from, DateTime to) {
    return from - to > ClockNoise;
}

/// How far the device's date was behind the server's when both were last known.
TimeSpan DeviceLag() {
    return TimeSpan::Parse(Engine::Preferences::Shared().GetText(DeviceLagKey)).value_or(TimeSpan());
}

void NoteDeviceLag(TimeSpan lag) {
    if (std::abs((lag - DeviceLag()).Ticks) > ClockNoise.Ticks)
        Engine::Preferences::Shared().SetText(DeviceLagKey, lag.ToString());
}

/// The device's date may be as wrong as a server last found it, or its owner may have put it right since:
/// there are two dates to choose from. A date that is too late ends what the player has paid for, one that is
/// too early costs nothing while it lasts (see OnClockSetBack). So the earlier one counts, unless the game
/// has seen a later date: then the later one does, or, should that lie months ahead, the device's own.
DateTime StartDate(DateTime lastTime) {
    const DateTime now = Clock::Get().UtcNow;
    const auto [earlier, later] = std::minmax({now, now + DeviceLag()});
    if (!IsSetBack(lastTime, earlier)) return earlier;
    return later - lastTime < TimeSpan::FromDays(30) ? later : now;
}

/// By how much all moments go back with the clock. Those that went to a date that cannot be right return from
/// there with the clock, by less than nothing. They never move on by more than the clock does: nothing has
/// ever more time left than before, whoever sets the clock, and how often.
TimeSpan FindSetBack(DateTime from, DateTime to, std::optional<TimeSpan>& wrongBy) {
    const TimeSpan by = from - to;
    if (by > TimeSpan()) {
        if (to < EarliestDate) wrongBy = std::min(wrongBy.value_or(TimeSpan()) + by, Ages);
        return by;
    }
    return wrongBy && to >= EarliestDate ? std::max(-*std::exchange(wrongBy, {}), by) : TimeSpan();
}

}  // namespace

ServerClock& ServerClock::Get() {
    return Engine::World::Get().Part<ServerClock>();
}

TimeController::TimeController(GameState& owner) : StateController(owner) {}
TimeController::~TimeController() = default;

int32_t TimeController::TimeZoneHoursOffset() {
    return static_cast<int32_t>(
        Runtime::RoundHalfEven(Engine::Device::Shared().LocalTimeOffset().TotalHours()));
}

int32_t TimeController::InterpolatedDay() const {
    return QL::TimeUtils::GetDateTimeDay(InterpolatedTime());
}

int32_t TimeController::TimeZoneInterpolatedDay() const {
    return QL::TimeUtils::GetDateTimeDay(TimeZoneTime());
}

Runtime::DateTime TimeController::LastSavedTime() const {
    return _state->LastTime;
}

bool TimeController::IsNetworkAvailable() {
    return InternetWatcher::IsInternetAvailable();
}

int32_t TimeController::TimeCheatOffsetInSeconds() const {
    return Configs::IsProd() ? 0 : _state->TimeCheatOffset;
}

void TimeController::SetTimeCheatOffsetInSeconds(int32_t seconds) {
    _state->TimeCheatOffset = seconds;
    UpdateTimes();
    Owner.Save(false);
}

void TimeController::PostLoad() {
    StateController::PostLoad();
    _lastInterpolatedTime = _state->LastTime;
    // A tester's save: players have no shift.
    if (Configs::IsProd() && _state->TimeCheatOffset != 0)
        Owner.OnClockSetBack(TimeSpan(0, 0, 0, std::exchange(_state->TimeCheatOffset, 0)));
    // Before the first login there is no time that could be shifted.
    const bool isFirst = _state->LastTime == Runtime::DateTime();
    _state->LastLoginTime = _state->LastTime + TimeSpan(0, 0, 0, isFirst ? 0 : TimeCheatOffsetInSeconds());
    _lastInterpolatedTime = _state->LastLoginTime;
    StartFrom(StartDate(_state->LastTime));
    if (isFirst && _startTime < EarliestDate) _state->WrongBy = Ages;
    _isRunning = true;
    Update();
}

void TimeController::StartFrom(Runtime::DateTime time) {
    _startTime = time;
    _startRealTime = Clock::Get().RealTime;
}

/// The time is worked out anew each time instead of being summed up: however often a frame asks, it counts
/// once, and nothing is lost by rounding. It stands still until it has made up for a small step back, so that
/// many of them are noticed as a large one.
void TimeController::Update() {
    if (!_isRunning) return;
    if (const auto& serverTime = ServerClock::Get().UtcNow) {
        StartFrom(serverTime());
        NoteDeviceLag(_startTime - Clock::Get().UtcNow);
    }
    const DateTime time = _startTime + TimeSpan::FromSeconds(Clock::Get().RealTime - _startRealTime);
    if (time > _state->LastTime || IsSetBack(_state->LastTime, time)) _state->LastTime = time;
    UpdateTimes();
}

void TimeController::UpdateTimes() {
    const Runtime::DateTime previous = _lastInterpolatedTime;
    if (_isRunning) _lastInterpolatedTime = _state->LastTime + TimeSpan(0, 0, 0, TimeCheatOffsetInSeconds());
    _timeZoneTime = _lastInterpolatedTime + TimeSpan(0, TimeZoneHoursOffset(), 0, 0);
    const TimeSpan by = FindSetBack(previous, _lastInterpolatedTime, _state->WrongBy);
    if (by != TimeSpan()) Owner.OnClockSetBack(by);
}

void TimeController::Reset() {
    StateController::Reset();
    _isRunning = false;
}

void TimeController::OnAppFocus(bool inFocus) {
    if (inFocus) Update();
}

}  // namespace Rerorod
