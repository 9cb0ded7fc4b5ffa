/*
 * Cuts a span of time into consecutive pieces, by length or by percentage, and lays evenly spaced
 * moments over it, of which a random selection can be drawn. The methods change nothing in the
 * span itself.
 */
#include "libs/tournament/TimeLine.h"

#include <algorithm>

#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/Random.h"

namespace QL {

using Runtime::DateTime;
using Runtime::TimeSpan;

std::string TimeLine::ToString() const {
    return Runtime::Format(TimeLineStringFormat, Start.ToString(DateTimeStringFormat),
                           End.ToString(DateTimeStringFormat));
}

std::vector<TimeLine> TimeLine::Split(TimeSpan duration) const {
    std::vector<TimeLine> pieces;
    // A duration of zero would never move the start forward, and the loop below would not end.
    if (duration <= TimeSpan()) return pieces;
    // Ten hours split by four give pieces of 4, 4 and 2 hours. An empty or reversed span gives
    // none.
    for (DateTime start = Start; start < End; start = pieces.back().End)
        pieces.push_back({start, start + std::min(duration, End - start)});
    return pieces;
}

std::vector<TimeLine> TimeLine::Split(const std::vector<int32_t>& percentages) const {
    std::vector<TimeLine> parts;
    DateTime start = Start;
    for (const int32_t percentage : percentages) {
        // Each length is a share of the whole span, not of what is left, and loses its fraction of
        // a tick. The sum is not checked: 50 and 30 cover the first 80 percent.
        const TimeSpan length(
            Runtime::TruncateToInt64(percentage / 100.0 * static_cast<double>(Duration().Ticks)));
        parts.push_back({start, start + length});
        start += length;
    }
    return parts;
}

std::vector<DateTime> TimeLine::GetTimePoints(TimeSpan distance) const {
    std::vector<DateTime> points;
    if (distance <= TimeSpan() || End < Start) return points;
    points.push_back(Start);
    while (End - points.back() >= distance) points.push_back(points.back() + distance);
    return points;
}

std::vector<DateTime> TimeLine::GetTimePoints(TimeSpan distance, int32_t count,
                                              Runtime::Random& random) const {
    std::vector<DateTime> candidates = GetTimePoints(distance);
    std::vector<DateTime> picked;
    // A drawn moment leaves the candidates, so none is picked twice.
    while (std::ssize(picked) < count && !candidates.empty()) {
        const auto chosen = candidates.begin() + random.Next(static_cast<int32_t>(candidates.size()));
        picked.push_back(*chosen);
        candidates.erase(chosen);
    }
    std::sort(picked.begin(), picked.end());
    return picked;
}

}  // namespace QL
