#pragma once

#include <cstdint>

#include "ql/log/LogCallbacks.h"

namespace Rerorod {

/// What the libraries that stand apart from the log are given to report with. Only their errors and
/// exceptions reach the log; the rest of what they say is dropped.
struct LogInitializer {
    static QL::LogCallback LogCallback(int32_t logTag);
    static QL::LogFormatCallback LogFormatCallback(int32_t logTag);
    static QL::LogExceptionCallback LogExceptionCallback();
};

}  // namespace Rerorod
