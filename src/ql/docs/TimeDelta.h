#pragma once

#include <string>
#include <string_view>

#include "runtime/DateTime.h"

namespace Engine {
class XmlNode;
}

namespace QL {

/// A duration as configs, timers and rewards tell it. It holds an exact time span; seconds, minutes and hours
/// are single-precision views of it, and setting one of them rounds to the millisecond. What leaves the range
/// of a time span throws an OverflowException. Where a TimeSpan is wanted, a TimeDelta will do: `now +
/// delta`.
class TimeDelta {
public:
    constexpr TimeDelta() = default;
    constexpr explicit TimeDelta(Runtime::TimeSpan span) : Span(span) {}

    static constexpr TimeDelta Zero() { return {}; }
    static constexpr TimeDelta FromSpan(Runtime::TimeSpan span) { return TimeDelta(span); }
    static TimeDelta FromMsLong(int64_t milliseconds);
    static TimeDelta FromSec(float seconds);
    static TimeDelta FromMin(float minutes) { return FromSec(minutes * 60); }
    static TimeDelta FromHours(float hours) { return FromSec(hours * 60 * 60); }
    static TimeDelta FromValues(float days, float hours, float minutes, float seconds);
    static float GetTotalSecs(float days, float hours, float minutes, float seconds);

    bool IsZero() const { return Span.Ticks == 0; }
    int64_t MsLong() const { return Span.Ticks / Runtime::TimeSpan::TicksPerMillisecond; }
    float Sec() const { return static_cast<float>(Span.TotalSeconds()); }
    float Minutes() const { return static_cast<float>(Span.TotalMinutes()); }
    float Hours() const { return static_cast<float>(Span.TotalHours()); }
    void SetMsLong(int64_t milliseconds) { *this = FromMsLong(milliseconds); }
    void SetSec(float seconds) { *this = FromSec(seconds); }
    void SetMinutes(float minutes) { Span = Runtime::TimeSpan::FromMinutes(minutes); }
    void SetHours(float hours) { Span = Runtime::TimeSpan::FromHours(hours); }

    constexpr operator Runtime::TimeSpan() const { return Span; }
    TimeDelta operator+(TimeDelta other) const { return TimeDelta(Span + other.Span); }
    TimeDelta operator-(TimeDelta other) const { return TimeDelta(Span - other.Span); }
    /// Whole milliseconds times the factor in single precision: beyond five hours the last ones are lost.
    TimeDelta operator*(float factor) const;
    TimeDelta& operator+=(TimeDelta other) { return *this = *this + other; }
    TimeDelta& operator-=(TimeDelta other) { return *this = *this - other; }
    constexpr auto operator<=>(const TimeDelta&) const = default;

    /// "(1500)": the whole milliseconds.
    std::string ToString() const;
    /// "26:03:04": all hours, minutes, seconds.
    std::string Pretty() const;
    /// "1:02:03:04"
    std::string PrettyWithDays() const;
    /// With days from the first full one on.
    std::string PrettyAuto() const;

    /// "1d 2h 4.5s", as configs write it; "0s" for none.
    static std::string ToComplexString(TimeDelta delta);
    /// "172800s"
    static std::string ToSecondsString(TimeDelta delta);
    /// Reads the form "1d 2h 3m 4.5s", its parts in any order. False and zero for unreadable text.
    static bool TryParse(std::string_view text, TimeDelta& result);
    /// The number right before that letter; zero when the text has no such letter.
    static bool TryExtractTimeDeltaPart(std::string_view text, char suffix, float& value);

    /// Whole milliseconds in the attribute "time", or in another one.
    void Load(const Engine::XmlNode& node);
    void Load(std::string_view name, const Engine::XmlNode& node);
    void Save(Engine::XmlNode elem) const;

    Runtime::TimeSpan Span;
};

}  // namespace QL
