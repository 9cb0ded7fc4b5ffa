#include <doctest/doctest.h>

#include <cmath>
#include <thread>

#include "ql/docs/Benchmark.h"
#include "ql/docs/TimeDelta.h"
#include "ql/docs/TimeUtils.h"
#include "runtime/Exception.h"

using namespace QL;
using Runtime::DateTime;
using Runtime::TimeSpan;

namespace {

TimeDelta Of(int days, int hours, int minutes, int seconds, int milliseconds = 0) {
    return TimeDelta(TimeSpan(days, hours, minutes, seconds, milliseconds));
}

}  // namespace

TEST_CASE("durations are written in several forms") {
    const auto complex = [](TimeDelta delta) { return TimeDelta::ToComplexString(delta); };
    const auto seconds = [](TimeDelta delta) { return TimeDelta::ToSecondsString(delta); };
    const struct {
        std::string Text, Expected;
    } cases[] = {
        {complex({}), "0s"},
        {complex(Of(1, 2, 0, 4, 500)), "1d 2h 4.5s"},
        {complex(Of(0, 0, 0, 0, 500)), "0.5s"},
        {complex(Of(0, 0, 3, 0)), "3m"},
        {complex(Of(0, 0, 0, -5)), ""},
        {seconds({}), "0s"},
        {seconds(Of(2, 0, 0, 0)), "172800s"},
        {seconds(Of(0, 0, 0, -1, -500)), "-1.5s"},
        {Of(0, 0, 0, 1, 500).ToString(), "(1500)"},
        {Of(0, 26, 3, 4, 900).Pretty(), "26:03:04"},
        {Of(0, 26, 3, 4, 900).PrettyAuto(), "1:02:03:04"},
        {Of(0, 23, 3, 4, 900).PrettyAuto(), "23:03:04"},
        {Of(0, 0, 0, -90).Pretty(), "00:-01:-30"},
    };
    for (const auto& [text, expected] : cases) CHECK(text == expected);
}

TEST_CASE("the compact form of a duration is read leniently") {
    const struct {
        std::string Text;
        double Seconds;  // NaN for unreadable text
    } cases[] = {
        {"1d 2h 3m 4.5s", 93784.5},
        {"30m 1h", 5400},
        {"1.5h", 5400},
        {"abc, 5", 0},
        {"1,5h", 54000},
        {"-5s", -5},
        {"(5)s", -5},
        {"", NAN},
        {"5ms", NAN},
        {"h", NAN},
        {"2 days", NAN},
        {"1.5.2s", NAN},
        {"$5s", 5},
        {"99999999999999d", NAN},
    };
    for (const auto& [text, expected] : cases) {
        CAPTURE(text);
        TimeDelta delta = Of(1, 0, 0, 0);
        CHECK(TimeDelta::TryParse(text, delta) == !std::isnan(expected));
        CHECK(delta.Span.TotalSeconds() == (std::isnan(expected) ? 0 : expected));
    }

    int lost = 0;
    for (int64_t ms = 0; ms < 8'192'000; ms += 997) {
        TimeDelta read;
        TimeDelta::TryParse(TimeDelta::ToComplexString(TimeDelta::FromMsLong(ms)), read);
        lost += read.MsLong() != ms;
    }
    CHECK(lost == 0);
}

TEST_CASE("durations keep the single precision of the units they are set in") {
    CHECK(TimeDelta::FromSec(0.0004f).MsLong() == 0);
    CHECK(TimeDelta::FromSec(0.0006f).MsLong() == 1);
    CHECK(TimeDelta::FromHours(95.603424f).MsLong() == 344'172'344);
    TimeDelta delta;
    delta.SetHours(95.603424f);
    CHECK(delta.MsLong() == 344'172'327);

    CHECK((TimeDelta::FromMsLong(100'000'001) * 1).MsLong() == 100'000'000);
    CHECK(TimeDelta::FromHours(1) * 1.5f == TimeDelta::FromMin(90));
    CHECK(DateTime(2024, 1, 1) + TimeDelta::FromHours(1) == DateTime(2024, 1, 1, 1));

    const TimeDelta longest(TimeSpan::MaxValue());
    CHECK_THROWS_AS(longest + delta, Runtime::OverflowException);
    CHECK_THROWS_AS(longest * 2, Runtime::OverflowException);
    CHECK_THROWS_AS(TimeDelta::FromMsLong(INT64_MAX), Runtime::OverflowException);
    CHECK_THROWS_AS(TimeDelta::FromSec(NAN), Runtime::ArgumentException);
}

TEST_CASE("dates are counted from 1970, rounded down") {
    CHECK(TimeUtils::GetDateTimeDay(DateTime(1970, 1, 2)) == 1);
    CHECK(TimeUtils::GetDateTimeDay(DateTime(1969, 12, 31, 12)) == -1);
    const int32_t day = TimeUtils::GetDateTimeDay(DateTime(2024, 5, 1));
    CHECK(TimeUtils::GetDateTimeDay(DateTime(2024, 5, 1, 23, 58, 30)) == day);
    CHECK(TimeUtils::GetDateTimeDay(DateTime(2024, 5, 1, 23, 58, 40)) == day + 1);

    CHECK(TimeUtils::ConvertToUnixTimestamp(DateTime(1969, 12, 31, 23, 59, 59, 500)) == -1);
    const DateTime date = TimeUtils::ConvertFromUnixMsTimestamp(1'700'000'000'123);
    CHECK(date == DateTime(2023, 11, 14, 22, 13, 20, 123));
    CHECK(date.Kind == Runtime::DateTimeKind::Unspecified);
    CHECK(TimeUtils::ConvertToUnixMsTimestamp(date) == 1'700'000'000'123);
    CHECK_THROWS_AS(TimeUtils::ConvertFromUnixTimestamp(INT64_MAX), Runtime::ArgumentOutOfRangeException);
}

TEST_CASE("a benchmark stops when its work is done") {
    Benchmark benchmark("Load");
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    benchmark.Dispose();
    const TimeSpan interval = benchmark.GetInterval();
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    CHECK(interval >= TimeSpan::FromMilliseconds(5));
    CHECK(benchmark.GetReport() == "Load: " + interval.ToString());
}
