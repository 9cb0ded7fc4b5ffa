/*
 * Passes each line written to the console on to the registered listeners, and to the error stream
 * unless one of them asked for silence. Guard feeds it with exceptions caught around hooks, and
 * ConsoleRecorder is a listener that stores lines while it lives. The listener list is shared by
 * all threads, so it is touched under one mutex.
 */
#include "engine/objects/Console.h"

#include <algorithm>
#include <cstdio>
#include <mutex>

#include "runtime/Describe.h"

namespace Engine {

DESCRIBE_ENUM(ConsoleLevel, "Engine.ConsoleLevel", Error, Assert, Warning, Log, Exception)

namespace {

struct Entry {
    const void* Owner;
    Console::Listener Listen;
    bool Silence;
};

std::recursive_mutex mutex;  // a listener may write, too
std::vector<Entry>& Listeners() {
    static std::vector<Entry> listeners;
    return listeners;
}

}  // namespace

// An empty pointer writes nothing.
void Console::Exception(const Runtime::ExceptionPtr& exception) {
    if (exception) Write({ConsoleLevel::Exception, exception->ToString(), exception});
}

void Console::Write(ConsoleLine line) {
    const std::lock_guard lock(mutex);
    // A copy, since a listener may call Listen or StopListening while the loop runs; such a change
    // counts from the next line on.
    const std::vector<Entry> listeners = Listeners();
    const bool silence =
        std::any_of(listeners.begin(), listeners.end(), [](const Entry& e) { return e.Silence; });
    if (!silence) std::fprintf(stderr, "%s: %s\n", Runtime::ToText(line.Level).c_str(), line.Text.c_str());
    for (const Entry& entry : listeners) {
        try {
            entry.Listen(line);
        } catch (const std::exception& e) {  // the guards report here: nothing may escape
            std::fprintf(stderr, "Error: a listener of the console failed: %s\n", e.what());
        }
    }
}

// The owner is just a key for StopListening, compared by address and not looked into. One owner
// may register several listeners, which then go together.
void Console::Listen(const void* owner, Listener listener, bool silence) {
    const std::lock_guard lock(mutex);
    Listeners().push_back({owner, std::move(listener), silence});
}

void Console::StopListening(const void* owner) {
    const std::lock_guard lock(mutex);
    std::erase_if(Listeners(), [&](const Entry& entry) { return entry.Owner == owner; });
}

bool Guard(const std::function<void()>& action) {
    try {
        action();
        return true;
    } catch (...) {
        Console::Exception(Runtime::ExceptionPtr::Current());
        return false;
    }
}

ConsoleRecorder::ConsoleRecorder() {
    // The listener keeps this pointer, so the destructor has to take it off the list before the
    // recorder's memory goes.
    Console::Listen(this, [this](const ConsoleLine& line) { Lines.push_back(line); }, true);
}

ConsoleRecorder::~ConsoleRecorder() {
    Console::StopListening(this);
}

int ConsoleRecorder::Count(ConsoleLevel level) const {
    return static_cast<int>(
        std::count_if(Lines.begin(), Lines.end(), [&](const ConsoleLine& l) { return l.Level == level; }));
}

bool ConsoleRecorder::Contains(std::string_view part) const {
    return std::any_of(Lines.begin(), Lines.end(),
                       [&](const ConsoleLine& l) { return l.Text.find(part) != std::string::npos; });
}

}  // namespace Engine
