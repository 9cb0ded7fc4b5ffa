#include "ql/docs/TimeUtils.h"

#include <cmath>

namespace QL {

int32_t TimeUtils::GetDateTimeDay(Runtime::DateTime date) {
    return static_cast<int32_t>(std::floor(static_cast<float>((date - GetOriginTime()).TotalDays())));
}

}  // namespace QL
