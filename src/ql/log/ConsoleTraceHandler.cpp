/*
 * Formats log lines and exceptions and sends them to the engine's console first, then to the
 * extended logger if there is one. A flag per thread marks the time spent in the console's write,
 * so that code called from there can ask IsWriting.
 */
#include "ql/log/ConsoleTraceHandler.h"

#include "ql/core/ApplicationUtils.h"
#include "ql/core/PlatformDetector.h"
#include "ql/log/LogTag.h"

namespace QL {

namespace {

thread_local bool isWriting = false;

void WriteToConsole(Engine::ConsoleLine line) {
    // The former value comes back at the end: a nested call finds true and leaves true, and only
    // the outermost one returns to false.
    const bool isNested = std::exchange(isWriting, true);  // a listener may log, too
    Engine::Console::Write(std::move(line));
    isWriting = isNested;
}

/// " (at Kitchen/Places/2)"
std::string PlaceOf(const Engine::Object* context) {
    if (!context || context->IsDestroyed()) return {};
    const auto* component = dynamic_cast<const Engine::Component*>(context);
    const auto* object = component ? &component->Owner() : dynamic_cast<const Engine::SceneObject*>(context);
    return object ? " (at " + object->Path() + ")" : "";
}

}  // namespace

bool ConsoleTraceHandler::IsWriting() {
    return isWriting;
}

void ConsoleTraceHandler::Trace(int32_t tag, LogType type, const Engine::Object* context,
                                std::string_view message) {
    // Such lines skip the extended logger, too.
    if (tag == LogTag::System) return;
    WriteToConsole({type, "[" + _tags->GetName(tag) + "] " + std::string(message) + PlaceOf(context), {}});
    if (_extendedLogger) _extendedLogger->TraceMessage(type, message);
}

void ConsoleTraceHandler::TraceException(const Runtime::ExceptionPtr& exception, bool important) {
    // On mobile platforms, and when the application is not playing, the console gets the exception
    // as error text only, without the exception object.
    if (PlatformDetector::IsMobileRuntimePlatform() || !ApplicationUtils::IsPlaying(false))
        WriteToConsole({LogType::Error, exception->ToString(), {}});
    else
        WriteToConsole({LogType::Exception, exception->ToString(), exception});
    if (_extendedLogger) _extendedLogger->TraceException(exception, important);
}

}  // namespace QL
