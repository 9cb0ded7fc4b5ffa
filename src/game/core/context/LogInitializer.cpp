#include "game/core/context/LogInitializer.h"

#include "ql/log/Log.h"

namespace Rerorod {

QL::LogCallback LogInitializer::LogCallback(int32_t logTag) {
    return [logTag](QL::LogType type, std::string_view message) {
        if (type == QL::LogType::Error) QL::Log::TraceError(logTag, message);
    };
}

QL::LogFormatCallback LogInitializer::LogFormatCallback(int32_t logTag) {
    return {[logTag](QL::LogType type, std::string_view pattern, const Runtime::FormatArgument* arguments,
                     size_t count) {
        if (type == QL::LogType::Error) QL::Log::TraceList(logTag, type, nullptr, pattern, arguments, count);
    }};
}

QL::LogExceptionCallback LogInitializer::LogExceptionCallback() {
    return &QL::Log::TracePromiseException;
}

}  // namespace Rerorod
