/*
 * Filters each log line by level and tag, then passes what is left to every handler in turn. Plain
 * text and patterns share one check and one loop, while exceptions skip the check. The handlers
 * are asked for anew with each line, so a change of outputs holds from the next line on.
 */
#include "ql/log/Log.h"

#include "ql/log/LogUtility.h"

namespace QL {

namespace {

bool IsTraceRequired(int32_t tag, LogType type) {
    return type == LogType::Error || (LogUtility::IsTypeRequired(type) && LogUtility::IsTagRequired(tag));
}

void Write(int32_t tag, LogType type, const Engine::Object* context, std::string_view message) {
    // Handlers() gives a copy of the list, so a handler replaced by another thread lives on until
    // this loop is done with it.
    for (const auto& handler : LogUtility::Handlers())
        Engine::Guard([&] { handler->Trace(tag, type, context, message); });
}

}  // namespace

void Log::Trace(int32_t tag, LogType type, const Engine::Object* context, std::string_view message) {
    if (IsTraceRequired(tag, type)) Write(tag, type, context, message);
}

void Log::TraceList(int32_t tag, LogType type, const Engine::Object* context, std::string_view pattern,
                    const Runtime::FormatArgument* arguments, size_t count) {
    if (!IsTraceRequired(tag, type)) return;
    std::string message;
    try {
        message = Runtime::FormatList(pattern, arguments, count);
    } catch (const std::exception& exception) {
        message = std::string(pattern) + " (" + exception.what() + ")";
    }
    Write(tag, type, context, message);
}

Runtime::ExceptionPtr Log::TraceException(const Runtime::ExceptionPtr& exception, bool important) {
    if (exception) {
        for (const auto& handler : LogUtility::Handlers())
            Engine::Guard([&] { handler->TraceException(exception, important); });
    }
    return exception;
}

}  // namespace QL
