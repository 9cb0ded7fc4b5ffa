#pragma once

#include <memory>
#include <vector>

#include "ql/log/ITraceHandler.h"
#include "ql/log/LogFilter.h"
#include "ql/log/LogTagUtility.h"

namespace QL {

using LogHandlers = std::vector<std::shared_ptr<ITraceHandler>>;

/// Decides which log lines are written, and where. Before the application has handed over its project
/// context, errors and exceptions go to the console. Debug menus change the two filters at will; what is to
/// last beyond this run is stored on the device.
class LogUtility {
public:
    static LogFilter<int32_t>& ActiveTags();
    static LogFilter<LogType>& ActiveTypes();
    static bool IsTagRequired(int32_t tag) { return ActiveTags().Contains(tag); }
    static bool IsTypeRequired(LogType type) { return ActiveTypes().Contains(type); }
    static std::vector<int32_t> GetAllTags() { return TagUtility()->IntKeys(); }
    static std::vector<LogType> GetAllTypes();
    static std::shared_ptr<const LogTagUtility> TagUtility();

    /// The outputs, each of which gets every line that passes.
    static LogHandlers Handlers();

    /// Replace the filters, in the next runs, too; an empty one lasts for this run only.
    static void SetActiveTags(const Runtime::OrderedSet<int32_t>& tags);
    static void SetActiveTypes(const Runtime::OrderedSet<LogType>& types);
    /// Sends everything to a session file, and to no other output, in this run and the next ones.
    static bool OverrideFileLoggingEnabled();
    static void SetOverrideFileLoggingEnabled(bool enabled);
    /// The same for this run only. Each call begins a session of its own.
    static void SetFileHandler();

    /// Reads the settings anew, for the present project context.
    static void SetUp();
};

}  // namespace QL
