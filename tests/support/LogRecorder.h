/*
 * Puts a project context in place whose logger turns messages and exceptions into lines of text,
 * so that a test can run library code and compare what was logged. The constructor installs the
 * context, the logger adds lines under a mutex, Take empties the list, and the destructor puts a
 * default context back.
 */
#pragma once

#include <algorithm>
#include <mutex>
#include <string>
#include <vector>

#include "engine/files/Preferences.h"
#include "engine/objects/Console.h"
#include "ql/core/DeviceStorage.h"
#include "ql/core/ProjectContext.h"

/// Hands the library a context of its own and collects what the log writes: an application in miniature.
class LogRecorder {
public:
    explicit LogRecorder(const std::type_info* tags = nullptr, Engine::Preferences preferences = {})
        : Preferences(std::move(preferences)) {
        QL::ProjectContext context;
        context.Version = QL::VersionInfo(1, 2, 3, 4);
        context.LogTags = tags;
        context.Logger = _lines;
        context.DeviceStorage = std::make_shared<QL::PreferenceStorage>(Preferences);
        QL::ProjectContextResolver::Use(std::move(context));
    }
    ~LogRecorder() { QL::ProjectContextResolver::Use({}); }

    /// "Error: text" and "Exception: EnumParseException: text", since the last time.
    std::vector<std::string> Take() {
        const std::lock_guard lock(_lines->Mutex);
        // Swapping in an empty list under the lock means that a line from a worker lands either in
        // this result or in the next one, never in both.
        return std::exchange(_lines->Texts, {});
    }

    Engine::Preferences Preferences;
    Engine::ConsoleRecorder Console;

private:
    struct Lines : QL::IExtendedLogger {
        void TraceMessage(QL::LogType type, std::string_view message) override {
            Add(Runtime::Format("{0}: {1}", type, message));
        }
        void TraceException(const Runtime::ExceptionPtr& exception, bool) override {
            Add(Runtime::Format("Exception: {0}: {1}", exception->TypeName(), exception->Message()));
        }
        void Add(std::string text) {
            // Add is the one place that locks, after the text is formatted, so neither Trace
            // method may hold the mutex when it calls this.
            const std::lock_guard lock(Mutex);  // workers log, too
            Texts.push_back(std::move(text));
        }

        std::mutex Mutex;
        std::vector<std::string> Texts;
    };
    std::shared_ptr<Lines> _lines = std::make_shared<Lines>();
};

using Texts = std::vector<std::string>;
