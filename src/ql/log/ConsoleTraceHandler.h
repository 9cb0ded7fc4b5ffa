#pragma once

#include <memory>

#include "ql/log/IExtendedLogger.h"
#include "ql/log/ITraceHandler.h"
#include "ql/log/LogTagUtility.h"

namespace QL {

/// Writes to the engine's console, and hands every line and exception on to the application's extended
/// logger. Lines of the tag System came from the console and do not return there.
class ConsoleTraceHandler final : public ITraceHandler {
public:
    ConsoleTraceHandler(std::shared_ptr<const LogTagUtility> tags,
                        std::shared_ptr<IExtendedLogger> extendedLogger)
        : _tags(std::move(tags)), _extendedLogger(std::move(extendedLogger)) {}

    void Trace(int32_t tag, LogType type, const Engine::Object* context, std::string_view message) override;
    void TraceException(const Runtime::ExceptionPtr& exception, bool important) override;

    /// The calling thread is inside one of these operations.
    static bool IsWriting();

private:
    const std::shared_ptr<const LogTagUtility> _tags;
    const std::shared_ptr<IExtendedLogger> _extendedLogger;
};

}  // namespace QL
