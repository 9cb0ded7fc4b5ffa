/*
 * Checks dates, moments and lengths of time by building them from fields or texts, reading their
 * parts back and comparing with values written out by hand. Text goes both ways: a value is
 * written, the expected text is read again, and the two must agree. Arithmetic that leaves the
 * range throws, while the readers answer unreadable text with an empty optional. The cases share
 * one piece of state, the static local offset, which the case that sets it also puts back.
 */
#include "runtime/DateTime.h"

#include <doctest/doctest.h>

#include <cmath>

#include "runtime/Exception.h"

using namespace Runtime;

TEST_CASE("the calendar") {
    struct {
        int Year, Month, Day, DayOfWeek, DayOfYear;
        // Days from 1 January 1970, negative before it.
        int64_t UnixDay;
    } const cases[] = {
        {1, 1, 1, 1, 1, -719'162},      {1600, 12, 31, 0, 366, -134'775},  {1900, 3, 1, 4, 60, -25'508},
        {1970, 1, 1, 4, 1, 0},          {2000, 2, 29, 2, 60, 11'016},      {2024, 2, 17, 6, 48, 19'770},
        {2024, 12, 31, 2, 366, 20'088}, {9999, 12, 31, 5, 365, 2'932'896},
    };
    for (const auto& expected : cases) {
        CAPTURE(expected.Year);
        const DateTime date(expected.Year, expected.Month, expected.Day, 23, 59, 58, 999);
        CHECK(date.Year() == expected.Year);
        CHECK(date.Month() == expected.Month);
        CHECK(date.Day() == expected.Day);
        CHECK(date.DayOfWeek() == expected.DayOfWeek);
        CHECK(date.DayOfYear() == expected.DayOfYear);
        // 23:59:58 is 86'398 seconds into the day. The 999 milliseconds are rounded down, before
        // 1970 too, where cutting towards zero would give one second more.
        CHECK(date.ToUnixSeconds() == expected.UnixDay * 86'400 + 86'398);
        CHECK(DateTime::FromUnixMilliseconds(date.ToUnixMilliseconds()) == date);
    }
    // Every year follows the one before it.
    DateTime date;
    // Stops before 9999 because the body builds 1 January of the following year, and the calendar
    // has no year 10000.
    for (int year = 1; year < 9999; ++year) {
        // The Gregorian rule: 1900 gets 365 days, 2000 gets 366.
        date += TimeSpan(
            date.Year() % 4 == 0 && (date.Year() % 100 != 0 || date.Year() % 400 == 0) ? 366 : 365, 0, 0, 0);
        // Each year is added to the sum of those before it, so one wrong length would spoil the
        // rest; REQUIRE stops at the first.
        REQUIRE(date == DateTime(year + 1, 1, 1));
        // One tick before midnight is still the old year's last day. The texts are compared
        // because the times of day differ.
        REQUIRE(DateTime(date.Ticks - 1).ToString("yyyy-MM-dd") ==
                DateTime(year, 12, 31).ToString("yyyy-MM-dd"));
    }
    CHECK_THROWS_AS(DateTime(2023, 2, 29), ArgumentOutOfRangeException);
    CHECK_THROWS_AS(DateTime(2023, 1, 1, 24), ArgumentOutOfRangeException);
}

TEST_CASE("moments do not leave the calendar") {
    CHECK(DateTime::MinValue() == DateTime(1, 1, 1));
    CHECK(DateTime::MaxValue() + TimeSpan::Zero() ==
          DateTime(9999, 12, 31) + TimeSpan(TimeSpan::TicksPerDay - 1));
    CHECK_THROWS_AS(DateTime() - TimeSpan(1), ArgumentOutOfRangeException);
    // The smallest span has no positive counterpart in 64 bits, so the subtraction cannot simply
    // add the negated span; it must still report a date out of range, not an overflow.
    CHECK_THROWS_AS(DateTime() - TimeSpan::MinValue(), ArgumentOutOfRangeException);
    CHECK_THROWS_AS(DateTime::MaxValue() + TimeSpan::MaxValue(), ArgumentOutOfRangeException);
    CHECK_THROWS_AS(DateTime::FromUnixSeconds(INT64_MAX), ArgumentOutOfRangeException);
    // One millisecond before 1970 belongs to second -1 and is its millisecond 999; cutting towards
    // zero would give second 0.
    CHECK(DateTime::FromUnixMilliseconds(-1).ToUnixSeconds() == -1);
    CHECK(DateTime::FromUnixMilliseconds(-1).Millisecond() == 999);

    // The offset is static, so the three hours would shift later cases if the last line here did
    // not clear them. 22:00 UTC becomes 01:00 on the next day.
    DateTime::LocalOffset = TimeSpan(0, 3, 0, 0);
    const DateTime utc(2024, 2, 17, 22, 0, 0, 0, DateTimeKind::Utc);
    CHECK(utc.ToLocalTime() == DateTime(2024, 2, 18, 1));
    CHECK(utc.ToLocalTime().ToUniversalTime() == utc);
    // A moment already marked as UTC is not shifted again.
    CHECK(utc.ToUniversalTime() == utc);
    CHECK(DateTime().ToUniversalTime() == DateTime::MinValue());
    DateTime::LocalOffset = {};
}

TEST_CASE("dates are written and read by pattern") {
    // A tick is 100 nanoseconds, so 1'200'000 of them are 0.12 seconds: "fff" writes 120, while
    // "FFFFFFF" drops the closing zeros and writes 12.
    const DateTime moment = DateTime(2024, 2, 7, 15, 4, 5) + TimeSpan(1'200'000);
    const std::pair<const char*, const char*> cases[] = {
        {"yyyy-MM-dd HH-mm-ss.fff", "2024-02-07 15-04-05.120"},
        {"MM/dd/yyyy HH:mm:ss.FFFFFFF", "02/07/2024 15:04:05.12"},
        {"d MMMM yy, h:m:s tt ff", "7 February 24, 3:4:5 PM 12"},
        {"dd MMM yyyy hh:mm:ss tt F", "07 Feb 2024 03:04:05 PM 1"},
    };
    for (const auto& [pattern, text] : cases) {
        CHECK(moment.ToString(pattern) == text);
        const std::optional<DateTime> read = DateTime::ParseExact(text, pattern);
        REQUIRE(read);
        // Texts are compared, not moments, because a pattern can lose part of the value: a single
        // "F" keeps just the tenths.
        CHECK(read->ToString(pattern) == text);
    }
    CHECK(moment.ToString() == "02/07/2024 15:04:05");
    CHECK(DateTime::ParseExact("2024-05-01 13-45", "yyyy-MM-dd HH-mm") == DateTime(2024, 5, 1, 13, 45));
    // The pattern must match the whole text: another separator, outer spaces, a one-digit month
    // for "MM", 30 February and hour 24 are refused.
    for (const char* text : {"2024-05-01 13:45", " 2024-05-01 13-45", "2024-05-01 13-45 ", "2024-5-01 13-45",
                             "2024-02-30 13-45", "2024-05-01 24-00", "2024-05-01", ""}) {
        CAPTURE(text);
        CHECK_FALSE(DateTime::ParseExact(text, "yyyy-MM-dd HH-mm"));
    }
}

TEST_CASE("ISO 8601") {
    const DateTime whole(2024, 2, 17, 9, 30, 0, 0, DateTimeKind::Utc);
    // The fraction is as long as it needs to be: none for whole seconds, ".25" for 2'500'000
    // ticks, seven digits for a single tick.
    const std::pair<DateTime, const char*> cases[] = {
        {DateTime(), "0001-01-01T00:00:00Z"},
        {whole, "2024-02-17T09:30:00Z"},
        {whole + TimeSpan(2'500'000), "2024-02-17T09:30:00.25Z"},
        {whole + TimeSpan(1), "2024-02-17T09:30:00.0000001Z"},
    };
    for (const auto& [moment, text] : cases) {
        CHECK(moment.ToIso8601() == text);
        const std::optional<DateTime> read = DateTime::ParseIso8601(text);
        CHECK(read == moment);
        CHECK(read->Kind == DateTimeKind::Utc);
    }
    CHECK(DateTime::ParseIso8601("2024-02-17T12:30:00+03:00") == whole);
    // The offset is taken away: 05:00 less -04:30 is 09:30 UTC. Its colon may be left out.
    CHECK(DateTime::ParseIso8601("2024-02-17T05:00:00-0430") == whole);
    // Three hours before the first moment there is no date, so the result is held at the first
    // moment.
    CHECK(DateTime::ParseIso8601("0001-01-01T00:00:00+03:00") == DateTime::MinValue());
    CHECK(DateTime::ParseIso8601("2024-02-17T09:30:00")->Kind == DateTimeKind::Unspecified);
    CHECK(DateTime::ParseIso8601("2024-02-17") == whole.Date());
    for (const char* text :
         {"", "2024-02-17T09:30", "2024-02-17T09:30:00Zx", "2024-02-17T09:30:00+3", "2024-13-17T09:30:00Z"}) {
        CAPTURE(text);
        CHECK_FALSE(DateTime::ParseIso8601(text));
    }
    const std::optional<DateTimeOffset> offset = DateTimeOffset::ParseIso8601("2024-02-17T06:00:00.5-03:30");
    REQUIRE(offset);
    CHECK(offset->UtcDateTime() == whole + TimeSpan::FromSeconds(0.5));
    CHECK(offset->ToIso8601() == "2024-02-17T06:00:00.5-03:30");
    // A zero offset is written out here, whereas a DateTime ends in "Z".
    CHECK(DateTimeOffset(whole, {}).ToIso8601() == "2024-02-17T09:30:00+00:00");
}

TEST_CASE("lengths of time as text") {
    // The fields are days, hours, minutes, seconds and milliseconds. The smallest span is one tick
    // longer than the largest, so reading it must not pass through a positive value.
    const std::pair<TimeSpan, const char*> cases[] = {
        {TimeSpan(), "00:00:00"},
        {TimeSpan(1, 2, 3, 4, 500), "1.02:03:04.5000000"},
        {TimeSpan(0, 0, -1, -30), "-00:01:30"},
        {TimeSpan(99999, 0, 0, 0), "99999.00:00:00"},
        {TimeSpan::MaxValue(), "10675199.02:48:05.4775807"},
        {TimeSpan::MinValue(), "-10675199.02:48:05.4775808"},
    };
    for (const auto& [span, text] : cases) {
        CHECK(span.ToString() == text);
        CHECK(TimeSpan::Parse(text) == span);
    }
    CHECK(TimeSpan::Parse(" 3 ") == TimeSpan(3, 0, 0, 0));
    // The sign covers the whole text: minus 65 minutes, not minus 60 plus 5.
    CHECK(TimeSpan::Parse("-1:05") == TimeSpan(0, -1, -5, 0));
    for (const char* text : {"", "-", "24:00:00", "00:60:00", "1.2", "1:", "1:02:03.", "1:02:03.12345678",
                             "10675199.02:48:05.4775808", "99999999", "+1:00"}) {
        CAPTURE(text);
        CHECK_FALSE(TimeSpan::Parse(text));
    }
}

TEST_CASE("lengths of time are rounded to the millisecond and never wrap") {
    // Half a millisecond is rounded away from zero, on both sides.
    CHECK(TimeSpan::FromSeconds(0.0005) == TimeSpan::FromMilliseconds(1));
    CHECK(TimeSpan::FromSeconds(-0.0005) == TimeSpan::FromMilliseconds(-1));
    CHECK(TimeSpan::FromHours(1.5) == TimeSpan(0, 1, 30, 0));
    // The parts are cut towards zero and share the sign: -25 hours and a second give -1 day and -1
    // hour.
    CHECK(TimeSpan(0, -25, 0, -1).Days() == -1);
    CHECK(TimeSpan(0, -25, 0, -1).Hours() == -1);
    CHECK(TimeSpan(0, 36, 0, 0).TotalDays() == 1.5);
    CHECK_THROWS_AS(TimeSpan::FromSeconds(3.4e38), OverflowException);
    // NaN is no overflow: it compares false with any limit, so it needs a check of its own.
    CHECK_THROWS_AS(TimeSpan::FromSeconds(NAN), ArgumentException);
    CHECK_THROWS_AS(TimeSpan::MaxValue() + TimeSpan(1), OverflowException);
    CHECK_THROWS_AS(TimeSpan::MinValue() - TimeSpan(1), OverflowException);
    CHECK_THROWS_AS(-TimeSpan::MinValue(), OverflowException);
    CHECK_THROWS_AS(TimeSpan(INT32_MAX, 0, 0, 0), OverflowException);
}
