#pragma once

#include "ql/log/Log.h"

namespace QL {

/// A log for code that also runs in tools, and so must not insist on the program's own.
class ILogger {
public:
    virtual ~ILogger() = default;

    void Trace(int32_t tag, std::string_view message) { TraceFormat(tag, "{0}", message); }
    void TraceWarning(int32_t tag, std::string_view message) { TraceWarningFormat(tag, "{0}", message); }
    void TraceError(int32_t tag, std::string_view message) { TraceErrorFormat(tag, "{0}", message); }

    void TraceFormat(int32_t tag, std::string_view pattern, const auto&... args) {
        Write(tag, LogType::Log, pattern, {args...});
    }
    void TraceWarningFormat(int32_t tag, std::string_view pattern, const auto&... args) {
        Write(tag, LogType::Warning, pattern, {args...});
    }
    void TraceErrorFormat(int32_t tag, std::string_view pattern, const auto&... args) {
        Write(tag, LogType::Error, pattern, {args...});
    }

protected:
    using Arguments = std::initializer_list<Runtime::FormatArgument>;
    virtual void Write(int32_t tag, LogType type, std::string_view pattern, Arguments arguments) = 0;
};

/// Hands errors to the program's log, and drops the rest.
class EngineLogger final : public ILogger {
    void Write(int32_t tag, LogType type, std::string_view pattern, Arguments arguments) override {
        if (type == LogType::Error)
            Log::TraceList(tag, type, nullptr, pattern, arguments.begin(), arguments.size());
    }
};

/// For command-line tools, whose output is their result: it drops everything.
class ConsoleLogger final : public ILogger {
    void Write(int32_t, LogType, std::string_view, Arguments) override {}
};

}  // namespace QL
