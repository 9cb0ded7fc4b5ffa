#pragma once

#include "ql/log/Log.h"

namespace QL {

/// False when the running game has asked for the same text before.
bool IsNews(const std::string& message);

/// An error that an operator should read, but not each time it is met. Main thread only.
template <class... Args>
void LogErrorOnce(int32_t tag, std::string_view pattern, const Args&... args) {
    const std::string message = Runtime::Format(pattern, args...);
    if (IsNews(message)) Log::TraceError(tag, message);
}

}  // namespace QL
