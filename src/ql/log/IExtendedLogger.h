#pragma once

#include <string_view>

#include "ql/log/LogType.h"

namespace QL {

/// A second place for everything that the log writes to the console, crash reports above all. It is called
/// from the thread that logs.
class IExtendedLogger {
public:
    virtual ~IExtendedLogger() = default;

    virtual void TraceMessage(LogType type, std::string_view message) = 0;
    virtual void TraceException(const Runtime::ExceptionPtr& exception, bool important) = 0;
};

/// For an application that wants no second place.
class EmptyLogger final : public IExtendedLogger {
public:
    void TraceMessage(LogType, std::string_view) override {}
    void TraceException(const Runtime::ExceptionPtr&, bool) override {}
};

}  // namespace QL
