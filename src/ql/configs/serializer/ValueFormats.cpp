#include "ql/configs/serializer/ValueFormats.h"

#include "ql/configs/serializer/UnreadableValues.h"
#include "runtime/Exception.h"
#include "runtime/Numbers.h"

namespace QL {

namespace {

double Round(double value, int decimals) {
    constexpr int MostDecimals = 15;
    if (decimals > MostDecimals)
        throw Runtime::ArgumentOutOfRangeException("A float has no so many decimals");
    return Runtime::RoundHalfEven(value, decimals);
}

float ParseRounded(std::string_view value, int decimals) {
    const std::optional<float> number = Runtime::ParseLenient<float>(value);
    if (!number) UnreadableValues::Add(value);
    return static_cast<float>(Round(number.value_or(0), decimals));
}

std::string UnitsText(float units) {
    constexpr int FloatDigits = 7;
    return Runtime::NumberText(static_cast<float>(Round(units, FloatFormat::DefaultRound)), FloatDigits);
}

}  // namespace

int FloatFormat::ParseRoundFormat(std::string_view format) {
    const int64_t decimals = Runtime::ParseStrictInteger(format).value_or(-1);
    return decimals < 0 || decimals > INT32_MAX ? DefaultRound : static_cast<int>(decimals);
}

float FloatFormat::ParseValue(std::string_view value, std::string_view format) {
    return ParseRounded(value, ParseRoundFormat(format));
}

std::string FloatFormat::SerializeValue(float value, std::string_view format) {
    constexpr int DoubleDigits = 15;
    return Runtime::NumberText(Round(value, ParseRoundFormat(format)), DoubleDigits);
}

TimeDelta TimeDeltaFormat::ParseValue(std::string_view value, std::string_view format) {
    if (IsComplex(format)) {
        // A date plus some of them must not leave the calendar.
        constexpr Runtime::TimeSpan Longest(1000 * 365 * Runtime::TimeSpan::TicksPerDay);
        TimeDelta parsed;
        if (TimeDelta::TryParse(value, parsed) && parsed.Span <= Longest && parsed.Span >= -Longest)
            return parsed;
        UnreadableValues::Add(value);
        return {};
    }
    const float units = ParseRounded(value, FloatFormat::DefaultRound);
    try {
        if (format.empty() || format == Sec) return TimeDelta::FromSec(units);
        if (format == Ms) return TimeDelta::FromMsLong(Runtime::TruncateToInt64(units));
        if (format == Min) return TimeDelta::FromMin(units);
        return TimeDelta::FromHours(units);
    } catch (const Runtime::Exception&) {  // no time span is that long
        UnreadableValues::Add(value);
        return {};
    }
}

std::string TimeDeltaFormat::SerializeValue(TimeDelta value, std::string_view format) {
    if (format.empty() || format == Sec) return UnitsText(value.Sec());
    if (format == Ms) return std::to_string(value.MsLong());
    if (format == Min) return UnitsText(value.Minutes());
    if (format == Complex) return TimeDelta::ToComplexString(value);
    if (format == ComplexSeconds) return TimeDelta::ToSecondsString(value);
    return UnitsText(value.Hours());
}

}  // namespace QL
