#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Runtime {

/// A length of time in ticks of 100 ns. Sums that leave the range throw an OverflowException.
class TimeSpan {
public:
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 10'000'000;
    static constexpr int64_t TicksPerDay = 86'400 * TicksPerSecond;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : Ticks(ticks) {}
    TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds = 0);

    static constexpr TimeSpan Zero() { return TimeSpan(0); }
    static constexpr TimeSpan MaxValue() { return TimeSpan(INT64_MAX); }
    static constexpr TimeSpan MinValue() { return TimeSpan(INT64_MIN); }

    /// Rounded to the nearest millisecond; NaN throws an ArgumentException.
    static TimeSpan FromDays(double days);
    static TimeSpan FromHours(double hours);
    static TimeSpan FromMinutes(double minutes);
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMilliseconds(double milliseconds);

    /// The parts of the clock form: -1 to 59 minutes, and so on.
    int Days() const;
    int Hours() const;
    int Minutes() const;
    int Seconds() const;
    int Milliseconds() const;

    double TotalDays() const;
    double TotalHours() const;
    double TotalMinutes() const;
    double TotalSeconds() const;
    double TotalMilliseconds() const;

    TimeSpan operator-() const;
    TimeSpan operator+(TimeSpan other) const;
    TimeSpan operator-(TimeSpan other) const;
    TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
    TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
    constexpr auto operator<=>(const TimeSpan&) const = default;

    /// "[-][d.]hh:mm:ss[.fffffff]", and the same read back (a bare whole number is a number of days).
    std::string ToString() const;
    static std::optional<TimeSpan> Parse(std::string_view text);

    int64_t Ticks = 0;
};

enum class DateTimeKind : uint8_t { Unspecified, Utc, Local };

/// A moment between the years 1 and 9999, in ticks of 100 ns from the first of them. The kind says which
/// clock it was read from; comparisons and differences ignore it. The device's zone comes from LocalOffset,
/// which the engine sets.
class DateTime {
public:
    constexpr DateTime() = default;
    constexpr explicit DateTime(int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified)
        : Ticks(ticks), Kind(kind) {}
    /// Throws an ArgumentOutOfRangeException for a date that no calendar has.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0,
             DateTimeKind kind = DateTimeKind::Unspecified);

    static constexpr DateTime MinValue() { return DateTime(0); }
    static constexpr DateTime MaxValue() { return DateTime(3'155'378'975'999'999'999); }
    /// Seconds and milliseconds since 1970, UTC.
    static DateTime FromUnixSeconds(int64_t seconds);
    static DateTime FromUnixMilliseconds(int64_t milliseconds);
    int64_t ToUnixSeconds() const;
    int64_t ToUnixMilliseconds() const;

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const;
    int Minute() const;
    int Second() const;
    int Millisecond() const;
    int DayOfYear() const;
    /// 0 is Sunday.
    int DayOfWeek() const;
    DateTime Date() const { return DateTime(Ticks - Ticks % TimeSpan::TicksPerDay, Kind); }
    TimeSpan TimeOfDay() const { return TimeSpan(Ticks % TimeSpan::TicksPerDay); }

    /// Throw an ArgumentOutOfRangeException when the result leaves the calendar.
    DateTime operator+(TimeSpan span) const;
    DateTime operator-(TimeSpan span) const;
    TimeSpan operator-(DateTime other) const { return TimeSpan(Ticks - other.Ticks); }
    DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
    DateTime& operator-=(TimeSpan span) { return *this = *this - span; }
    DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }

    constexpr bool operator==(const DateTime& other) const { return Ticks == other.Ticks; }
    constexpr auto operator<=>(const DateTime& other) const { return Ticks <=> other.Ticks; }

    /// A moment without kind counts as UTC in the first and as local in the second. At the calendar's ends
    /// the result stays within it.
    DateTime ToLocalTime() const;
    DateTime ToUniversalTime() const;

    /// A pattern of yyyy yy MMMM MMM MM M dd d HH H hh h mm m ss s f… F… tt and literal text, English names;
    /// "MM/dd/yyyy HH:mm:ss" without one.
    std::string ToString(std::string_view pattern = {}) const;
    /// Reads exactly the pattern's form; nothing otherwise.
    static std::optional<DateTime> ParseExact(std::string_view text, std::string_view pattern);

    /// "2024-02-17T09:30:00.25Z": always UTC, which a moment without kind is taken for, with up to seven
    /// digits of fraction. Reading accepts an offset in place of "Z" and gives UTC; without either, or for a
    /// mere date, the moment has no kind.
    std::string ToIso8601() const;
    static std::optional<DateTime> ParseIso8601(std::string_view text);

    /// What the device's clock shows, less UTC.
    static TimeSpan LocalOffset;

    int64_t Ticks = 0;
    DateTimeKind Kind = DateTimeKind::Unspecified;
};

/// A moment together with the distance of its clock from UTC.
class DateTimeOffset {
public:
    DateTimeOffset() = default;
    DateTimeOffset(DateTime clock, TimeSpan offset) : Clock(clock), Offset(offset) {}

    DateTime UtcDateTime() const;
    bool operator==(const DateTimeOffset& other) const { return UtcDateTime() == other.UtcDateTime(); }
    /// "2024-02-17T09:30:00+00:00"
    std::string ToIso8601() const;
    static std::optional<DateTimeOffset> ParseIso8601(std::string_view text);

    DateTime Clock;
    TimeSpan Offset;
};

}  // namespace Runtime
