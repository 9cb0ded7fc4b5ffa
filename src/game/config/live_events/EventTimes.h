#pragma once

#include <vector>

#include "ql/configs/serializer/UnreadableValues.h"
#include "runtime/DateTime.h"
#include "runtime/Format.h"

namespace Rerorod {

/// Events last for days. One that goes on for more than a year comes of a slip in a date, and would keep all
/// others away.
template <class Event>
void CheckEventTimes(const std::vector<Event>& events) {
    constexpr Runtime::TimeSpan Year(366 * Runtime::TimeSpan::TicksPerDay);
    for (const Event& event : events) {
        if (event.EndTime - event.StartTime <= Year) continue;
        QL::UnreadableValues::AddFault(Runtime::Format("The event '{0}' lasts from {1} to {2}", event.Id,
                                                       event.StartTime, event.EndTime));
    }
}

}  // namespace Rerorod
