#pragma once

#include <optional>

#include "runtime/DateTime.h"

namespace QL {

/// Dates as days and seconds since 1970. The kind of a date is not looked at; dates made here have none.
struct TimeUtils {
    static Runtime::DateTime GetOriginTime() { return Runtime::DateTime(1970, 1, 1); }
    /// The number of the day since 1970, counted in single precision: at present the last minute and a half
    /// of a day already belongs to the next one.
    static int32_t GetDateTimeDay(Runtime::DateTime date);

    /// Throw an ArgumentOutOfRangeException when no calendar has the date.
    static Runtime::DateTime ConvertFromUnixTimestamp(int64_t seconds) {
        return Runtime::DateTime(Runtime::DateTime::FromUnixSeconds(seconds).Ticks);
    }
    static Runtime::DateTime ConvertFromUnixMsTimestamp(int64_t milliseconds) {
        return Runtime::DateTime(Runtime::DateTime::FromUnixMilliseconds(milliseconds).Ticks);
    }
    /// Rounded down.
    static int64_t ConvertToUnixTimestamp(Runtime::DateTime date) { return date.ToUnixSeconds(); }
    static int64_t ConvertToUnixMsTimestamp(Runtime::DateTime date) { return date.ToUnixMilliseconds(); }

    /// How documents write a date; the time may be missing when they are read.
    static constexpr std::string_view DocumentPattern = "yyyy-MM-dd HH-mm";
    static std::optional<Runtime::DateTime> ParseDocumentDate(std::string_view text);

    static int32_t FromHoursToMinutes(int32_t hours) { return hours * 60; }
};

}  // namespace QL
