#pragma once

#include <functional>
#include <string_view>

#include "ql/log/LogType.h"
#include "runtime/Format.h"

namespace QL {

// How libraries that stand apart from the log report what they have to say: the application hands them these
// at the start, bound to a tag.

using LogCallback = std::function<void(LogType type, std::string_view message)>;
using LogExceptionCallback = std::function<void(const Runtime::ExceptionPtr& exception)>;

/// Takes a pattern and its arguments, which become text only when the line is written.
class LogFormatCallback {
public:
    using Target = std::function<void(LogType type, std::string_view pattern,
                                      const Runtime::FormatArgument* arguments, size_t count)>;

    LogFormatCallback() = default;
    LogFormatCallback(Target target) : _target(std::move(target)) {}

    explicit operator bool() const { return static_cast<bool>(_target); }

    template <class... Args>
    void operator()(LogType type, std::string_view pattern, const Args&... args) const {
        const Runtime::FormatArgument arguments[] = {args..., Runtime::FormatArgument(0)};
        _target(type, pattern, arguments, sizeof...(Args));
    }

private:
    Target _target;
};

}  // namespace QL
