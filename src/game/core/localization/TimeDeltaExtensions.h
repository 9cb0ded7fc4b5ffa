#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ql/docs/TimeDelta.h"

namespace Rerorod {

/// The units in which players read a time, from large to small. A month has 28 days.
enum class TimePrecision : int32_t { Month, Week, Days, Hours, Minutes, Seconds };

/// What timers show: "3d 4h", in the player's language.
struct TimeDeltaExtensions {
    /// The largest unit that is not zero and those right behind it, until one is zero. Units smaller than the
    /// precision show only when there is nothing else, larger ones than the greatest become days, say. Texts
    /// of one's own are named in the order of the units.
    static std::string GetTimeString(QL::TimeDelta time, int fieldsAmount = 2,
                                     TimePrecision precision = TimePrecision::Seconds,
                                     TimePrecision maxTimeType = TimePrecision::Month,
                                     const std::vector<std::string>& customLocaleIds = {});
    /// For offers: days at most, and the two largest units that are not zero, or else seconds.
    static std::string GetOfferTimeString(QL::TimeDelta time);
};

}  // namespace Rerorod
