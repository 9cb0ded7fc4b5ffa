#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "runtime/Exception.h"

namespace Engine {

enum class ConsoleLevel : int32_t { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

struct ConsoleLine {
    ConsoleLevel Level = ConsoleLevel::Log;
    std::string Text;
    Runtime::ExceptionPtr Exception;  // of lines of that level
};

/// The engine's own output, below every log of the game: what it writes itself, and what its guards caught.
/// Any thread may write. Listeners hear every line; without one that asks for silence, lines also go to the
/// error stream.
class Console {
public:
    static void Log(std::string text) { Write({ConsoleLevel::Log, std::move(text), {}}); }
    static void Warning(std::string text) { Write({ConsoleLevel::Warning, std::move(text), {}}); }
    static void Error(std::string text) { Write({ConsoleLevel::Error, std::move(text), {}}); }
    static void Exception(const Runtime::ExceptionPtr& exception);
    static void Write(ConsoleLine line);

    using Listener = std::function<void(const ConsoleLine& line)>;
    static void Listen(const void* owner, Listener listener, bool silence = false);
    static void StopListening(const void* owner);
};

/// Runs the action; an exception that escapes it is written to the console. False when there was one.
bool Guard(const std::function<void()>& action);

/// Collects the console's lines instead of printing them, for as long as it lives. For tests.
class ConsoleRecorder {
public:
    ConsoleRecorder();
    ~ConsoleRecorder();
    ConsoleRecorder(const ConsoleRecorder&) = delete;

    int Count(ConsoleLevel level) const;
    bool Contains(std::string_view part) const;

    std::vector<ConsoleLine> Lines;
};

}  // namespace Engine
