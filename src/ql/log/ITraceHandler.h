#pragma once

#include <string_view>

#include "ql/log/LogType.h"

namespace Engine {
class Object;
}

namespace QL {

/// One output of the log. Any thread may call it.
class ITraceHandler {
public:
    virtual ~ITraceHandler() = default;

    virtual void Trace(int32_t tag, LogType type, const Engine::Object* context,
                       std::string_view message) = 0;
    virtual void TraceException(const Runtime::ExceptionPtr& exception, bool important) = 0;
};

}  // namespace QL
