#pragma once

#include <string>
#include <string_view>

#include "ql/log/LogTag.h"
#include "ql/log/LogType.h"
#include "runtime/Format.h"

namespace Engine {
class Object;
}

namespace QL {

/// Where the whole program writes its log lines, from any thread and at any time. Each line names the area
/// it comes from by a tag. Errors and exceptions are always written; lines of the other levels only while
/// both their level and their tag are active (see LogUtility), and a line that is not written costs no text:
/// the arguments of the Format operations become text afterwards. A context is the scene object or component
/// that the line is about.
class Log {
public:
    static void Trace(int32_t tag, std::string_view message) { Trace(tag, LogType::Log, message); }
    static void TraceWarning(int32_t tag, std::string_view message) { Trace(tag, LogType::Warning, message); }
    static void TraceError(int32_t tag, std::string_view message) { Trace(tag, LogType::Error, message); }
    static void TraceWarning(int32_t tag, const Engine::Object* context, std::string_view message) {
        Trace(tag, LogType::Warning, context, message);
    }
    static void TraceError(int32_t tag, const Engine::Object* context, std::string_view message) {
        Trace(tag, LogType::Error, context, message);
    }
    static void Trace(int32_t tag, LogType type, std::string_view message) {
        Trace(tag, type, nullptr, message);
    }
    static void Trace(int32_t tag, LogType type, const Engine::Object* context, std::string_view message);

    template <class... Args>
    static void TraceFormat(int32_t tag, std::string_view pattern, const Args&... args) {
        TraceFormat(tag, LogType::Log, nullptr, pattern, args...);
    }
    template <class... Args>
    static void TraceWarningFormat(int32_t tag, std::string_view pattern, const Args&... args) {
        TraceFormat(tag, LogType::Warning, nullptr, pattern, args...);
    }
    template <class... Args>
    static void TraceErrorFormat(int32_t tag, std::string_view pattern, const Args&... args) {
        TraceFormat(tag, LogType::Error, nullptr, pattern, args...);
    }
    template <class... Args>
    static void TraceFormat(int32_t tag, const Engine::Object* context, std::string_view pattern,
                            const Args&... args) {
        TraceFormat(tag, LogType::Log, context, pattern, args...);
    }
    template <class... Args>
    static void TraceWarningFormat(int32_t tag, const Engine::Object* context, std::string_view pattern,
                                   const Args&... args) {
        TraceFormat(tag, LogType::Warning, context, pattern, args...);
    }
    template <class... Args>
    static void TraceErrorFormat(int32_t tag, const Engine::Object* context, std::string_view pattern,
                                 const Args&... args) {
        TraceFormat(tag, LogType::Error, context, pattern, args...);
    }
    template <class... Args>
    static void TraceFormat(int32_t tag, LogType type, std::string_view pattern, const Args&... args) {
        TraceFormat(tag, type, nullptr, pattern, args...);
    }
    template <class... Args>
    static void TraceFormat(int32_t tag, LogType type, const Engine::Object* context,
                            std::string_view pattern, const Args&... args) {
        const Runtime::FormatArgument arguments[] = {args..., Runtime::FormatArgument(0)};
        TraceList(tag, type, context, pattern, arguments, sizeof...(Args));
    }
    /// A wrong pattern is written as it stands.
    static void TraceList(int32_t tag, LogType type, const Engine::Object* context, std::string_view pattern,
                          const Runtime::FormatArgument* arguments, size_t count);

    /// Gives the exception back, so that it can be logged and thrown on in one expression. An important one
    /// is a fault of the program that its makers should hear of.
    static Runtime::ExceptionPtr TraceException(const Runtime::ExceptionPtr& exception, bool important);
    /// For a promise's Catch.
    static void TracePromiseException(const Runtime::ExceptionPtr& exception) {
        TraceException(exception, true);
    }

    /// An error "Missing <name>" when the object is not there, or has been destroyed.
    template <class T>
    static void TraceErrorIfNull(int32_t tag, std::string_view objectName, const T& object) {
        TraceErrorIfNull(tag, nullptr, objectName, object);
    }
    template <class T>
    static void TraceErrorIfNull(int32_t tag, const Engine::Object* context, std::string_view objectName,
                                 const T& object) {
        if (IsObjectNull(object)) TraceErrorFormat(tag, context, "Missing {0}", objectName);
    }
    /// The same for a collection without items.
    template <class Collection>
    static void TraceErrorIfNullOrEmpty(int32_t tag, const Engine::Object* context,
                                        std::string_view collectionName, const Collection& collection) {
        if (collection.begin() == collection.end())
            TraceErrorFormat(tag, context, "Collection {0} is empty", collectionName);
    }

private:
    template <class T>
    static bool IsObjectNull(const T& object) {
        if (!object) return true;
        if constexpr (requires { object->IsDestroyed(); })
            return object->IsDestroyed();
        else
            return false;
    }
};

}  // namespace QL
