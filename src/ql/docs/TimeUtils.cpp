/*
 * Counts days since 1970 and reads document dates, first with hours and minutes, then as a bare
 * day.
 */
#include "ql/docs/TimeUtils.h"

#include <cmath>

namespace QL {

int32_t TimeUtils::GetDateTimeDay(Runtime::DateTime date) {
    // Floor puts noon of 1969-12-31, at -0.5 days, on day -1.
    return static_cast<int32_t>(std::floor(static_cast<float>((date - GetOriginTime()).TotalDays())));
}

std::optional<Runtime::DateTime> TimeUtils::ParseDocumentDate(std::string_view text) {
    const auto date = Runtime::DateTime::ParseExact(text, DocumentPattern);
    return date ? date : Runtime::DateTime::ParseExact(text, "yyyy-MM-dd");
}

}  // namespace QL
