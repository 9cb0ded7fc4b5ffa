#pragma once

#include <string>

#include "ql/log/LogCallbacks.h"

namespace QL {

/// Writes "Prefix.Operation: what happened" to a library's log; the pattern begins with the operation.
class PrefixedLog {
public:
    PrefixedLog(const LogCallback& log, std::string_view prefix) : _log(log), _prefix(prefix) {}

    template <class... Args>
    void Info(std::string_view pattern, const Args&... args) const {
        Write(LogType::Log, Runtime::Format(pattern, args...));
    }
    template <class... Args>
    void Warning(std::string_view pattern, const Args&... args) const {
        Write(LogType::Warning, Runtime::Format(pattern, args...));
    }
    /// Gives false, for checks that end with it.
    template <class... Args>
    bool Error(std::string_view pattern, const Args&... args) const {
        Write(LogType::Error, Runtime::Format(pattern, args...));
        return false;
    }

private:
    void Write(LogType type, const std::string& text) const {
        if (_log) _log(type, std::string(_prefix) + "." + text);
    }

    const LogCallback& _log;
    const std::string_view _prefix;
};

}  // namespace QL
