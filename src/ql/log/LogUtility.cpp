/*
 * Holds the log's filters, tag names and handlers in one shared state, made on first use with
 * built-in defaults. SetUp then reads the shipped settings, lays the filters stored on the device
 * over them and builds the handlers. The setters change the running state and store the choice for
 * later runs. Lines that the engine writes to its console enter the log through a listener.
 */
#include "ql/log/LogUtility.h"

#include <mutex>

#include "ql/core/EnumFactory.h"
#include "ql/core/ProjectContext.h"
#include "ql/log/ConsoleTraceHandler.h"
#include "ql/log/FileTraceHandler.h"
#include "ql/log/Log.h"
#include "ql/log/LogSettings.h"

namespace QL {

namespace {

constexpr const char* FileLoggingKey = "EnableFileLogging";
constexpr const char* TagsKey = "LogTags";
constexpr const char* TypesKey = "LogTypes";

template <class T>
Runtime::OrderedSet<T> ToSet(const std::vector<T>& items) {
    Runtime::OrderedSet<T> set;
    for (const T& item : items) set.Add(item);
    return set;
}

/// The log's own state. It is made by the first log call, and made so that nothing in its making logs.
class LogState {
public:
    static LogState& Get() {
        static LogState state;
        return state;
    }

    LogFilter<int32_t> ActiveTags;
    LogFilter<LogType> ActiveTypes;

    // The caller gets a share of its own, so the names stay alive when SetTags replaces them on
    // another thread.
    std::shared_ptr<const LogTagUtility> Tags() const {
        const std::lock_guard lock(_mutex);
        return _tags;
    }
    LogHandlers Handlers() const {
        const std::lock_guard lock(_mutex);
        return _handlers;
    }
    void SetTags(std::shared_ptr<const LogTagUtility> tags) {
        const std::lock_guard lock(_mutex);
        _tags = std::move(tags);
    }
    // The old handlers are put aside before the assignment, so that none ends under the lock. One
    // that logged while ending would ask Handlers() for the same mutex, which is not recursive.
    void SetHandlers(LogHandlers handlers) {
        const std::lock_guard lock(_mutex);
        _replaced.insert(_replaced.end(), _handlers.begin(), _handlers.end());
        _handlers = std::move(handlers);
    }
    /// The caller lets them end, outside the lock, since their end may write.
    LogHandlers TakeReplaced() {
        const std::lock_guard lock(_mutex);
        return std::exchange(_replaced, {});
    }

private:
    LogState() : _tags(std::make_shared<LogTagUtility>(nullptr)) {
        // The defaults of the struct, not Load(): a log call during loading would enter Get()
        // again while its static is still being made, which the language leaves undefined.
        const LogSettings defaults;
        ActiveTypes.Set(defaults.Types);
        ActiveTags.Set(ToSet(_tags->IntKeys()));
        _handlers = {std::make_shared<ConsoleTraceHandler>(_tags, nullptr)};
        // What the engine writes by itself belongs into the session file, too.
        Engine::Console::Listen(this, [](const Engine::ConsoleLine& line) {
            // Lines that the console handler is just writing are skipped, or each would come back
            // as a new one. The rest pass the filters under the System tag like any other line.
            if (!ConsoleTraceHandler::IsWriting()) Log::Trace(LogTag::System, line.Level, line.Text);
        });
    }
    ~LogState() { Engine::Console::StopListening(this); }

    mutable std::mutex _mutex;
    std::shared_ptr<const LogTagUtility> _tags;
    LogHandlers _handlers;
    LogHandlers _replaced;  // their sessions end with the application
};

// Null while there is no project context; filters changed then still work, but are not stored.
IDeviceStorage* Storage() {
    const ProjectContext* context = ProjectContextResolver::Find();
    return context ? context->DeviceStorage.get() : nullptr;
}

// Writes the form that ParseTags and ParseTypes read back, for instance 7|143 for two tags.
template <class T>
void Store(const char* key, const Runtime::OrderedSet<T>& items) {
    std::vector<std::string> texts;
    for (const T& item : items) texts.push_back(Runtime::ToText(item));
    if (IDeviceStorage* storage = Storage()) storage->SetString(key, Runtime::Join("|", texts));
}

// A stored list that yields no tag or level leaves the present filter as it is, so an emptied
// filter does not come back in the next run.
void ApplyStoredFilters() {
    const IDeviceStorage* storage = Storage();
    if (!storage) return;
    const Runtime::OrderedSet<int32_t> tags = ParseTags(storage->GetString(TagsKey));
    if (!tags.IsEmpty()) LogUtility::ActiveTags().Set(tags);
    const Runtime::OrderedSet<LogType> types = ParseTypes(storage->GetString(TypesKey));
    if (!types.IsEmpty()) LogUtility::ActiveTypes().Set(types);
}

// Makes new handlers on each call, even for the same types, and gives them the tag names of this
// moment. New tags must therefore be set before it is called. None adds no output.
void UseHandlers(const std::vector<HandlerType>& types) {
    const ProjectContext* context = ProjectContextResolver::Find();
    const auto tags = LogUtility::TagUtility();
    LogHandlers handlers;
    for (const HandlerType type : types) {
        if (type == HandlerType::ConsoleHandler) {
            handlers.push_back(
                std::make_shared<ConsoleTraceHandler>(tags, context ? context->Logger : nullptr));
        } else if (type == HandlerType::FileHandler) {
            const bool hasVersion = context && context->Version;
            handlers.push_back(std::make_shared<FileTraceHandler>(
                tags, hasVersion ? context->Version->ClientVerString() : "unknown"));
        }
    }
    LogState::Get().SetHandlers(std::move(handlers));
}

}  // namespace

LogFilter<int32_t>& LogUtility::ActiveTags() {
    return LogState::Get().ActiveTags;
}

LogFilter<LogType>& LogUtility::ActiveTypes() {
    return LogState::Get().ActiveTypes;
}

std::vector<LogType> LogUtility::GetAllTypes() {
    return EnumFactory<LogType>::GetValues();
}

std::shared_ptr<const LogTagUtility> LogUtility::TagUtility() {
    return LogState::Get().Tags();
}

LogHandlers LogUtility::Handlers() {
    return LogState::Get().Handlers();
}

void LogUtility::SetActiveTags(const Runtime::OrderedSet<int32_t>& tags) {
    ActiveTags().Set(tags);
    Store(TagsKey, tags);
}

void LogUtility::SetActiveTypes(const Runtime::OrderedSet<LogType>& types) {
    ActiveTypes().Set(types);
    Store(TypesKey, types);
}

bool LogUtility::OverrideFileLoggingEnabled() {
    const IDeviceStorage* storage = Storage();
    return storage && storage->GetBool(FileLoggingKey);
}

void LogUtility::SetOverrideFileLoggingEnabled(bool enabled) {
    if (IDeviceStorage* storage = Storage()) storage->SetBool(FileLoggingKey, enabled);
    // Turning the override off goes back to the shipped handlers, but leaves the filters as they
    // are.
    if (enabled) ApplyStoredFilters();
    UseHandlers(enabled ? std::vector{HandlerType::FileHandler} : LogSettings::Load().Handlers);
}

void LogUtility::SetFileHandler() {
    UseHandlers({HandlerType::FileHandler});
}

void LogUtility::SetUp() {
    LogSettings settings;
    // A failure to load is kept until the new handlers stand, so that they are the ones to report
    // it. Meanwhile settings still holds its defaults.
    Runtime::ExceptionPtr failure;
    try {
        settings = LogSettings::Load();
    } catch (...) {
        failure = Runtime::ExceptionPtr::Current();
    }
    const ProjectContext* context = ProjectContextResolver::Find();
    // The tags come first: both GetAllTags() and the new handlers take them from the state.
    LogState::Get().SetTags(std::make_shared<LogTagUtility>(context ? context->LogTags : nullptr));
    ActiveTypes().Set(settings.AnyType ? ToSet(GetAllTypes()) : settings.Types);
    // "Any" becomes the list of tags known now, so a number outside both enumerations does not
    // pass by it.
    ActiveTags().Set(settings.AnyTag ? ToSet(GetAllTags()) : settings.Tags);
    // After the shipped settings, so that a choice stored on the device wins over them.
    ApplyStoredFilters();
    UseHandlers(OverrideFileLoggingEnabled() ? std::vector{HandlerType::FileHandler} : settings.Handlers);
    // The returned list is dropped at the end of this statement, after the lock is released. A
    // handler that another thread is still writing to ends when that thread lets go of it.
    LogState::Get().TakeReplaced();
    Log::TraceException(failure, true);
}

}  // namespace QL
