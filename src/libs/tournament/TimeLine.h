#pragma once

#include <functional>
#include <string>
#include <vector>

#include "runtime/DateTime.h"

namespace Runtime {
class Random;
}

namespace QL {

/// The time between two moments, and the ways in which bots divide it.
struct TimeLine {
    static constexpr const char* TimeLineStringFormat = "({0}; {1})";
    static constexpr const char* DateTimeStringFormat = "yyyy-MM-dd HH-mm-ss";

    Runtime::DateTime Start;
    Runtime::DateTime End;

    Runtime::TimeSpan Duration() const { return End - Start; }
    bool operator==(const TimeLine&) const = default;
    std::string ToString() const;

    /// Pieces of that length; the last may be shorter.
    std::vector<TimeLine> Split(Runtime::TimeSpan duration) const;
    std::vector<TimeLine> Split(const std::vector<int32_t>& percentages) const;
    /// From the start on, the end included; none for a distance that is not positive.
    std::vector<Runtime::DateTime> GetTimePoints(Runtime::TimeSpan distance) const;
    /// So many of them by chance, or all there are, in ascending order.
    std::vector<Runtime::DateTime> GetTimePoints(Runtime::TimeSpan distance, int32_t count,
                                                 Runtime::Random& random) const;
};

}  // namespace QL

template <>
struct std::hash<QL::TimeLine> {
    size_t operator()(const QL::TimeLine& line) const {
        return std::hash<int64_t>()(line.Start.Ticks) * 31 + std::hash<int64_t>()(line.End.Ticks);
    }
};
