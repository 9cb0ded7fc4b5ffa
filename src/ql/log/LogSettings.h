#pragma once

#include <string_view>

#include "ql/log/LogType.h"
#include "runtime/OrderedSet.h"

namespace QL {

enum class HandlerType : int32_t { None, FileHandler, ConsoleHandler };

/// What the log writes and where, as the program ships: the text resource "LogSettings", one setting a line.
/// A line that is missing leaves the default: errors and exceptions of all tags, to the console.
///
///     Tags: 7|143
///     Types: Error|Exception|Log
///     Handlers: ConsoleHandler|FileHandler
///
/// "Any" stands for all tags or levels.
struct LogSettings {
    static LogSettings Load();

    bool AnyTag = true;
    Runtime::OrderedSet<int32_t> Tags;
    bool AnyType = false;
    Runtime::OrderedSet<LogType> Types = {LogType::Error, LogType::Exception};
    std::vector<HandlerType> Handlers = {HandlerType::ConsoleHandler};
};

/// Lists as the settings hold them, joined by "|". What is no tag or level is passed over: a spoilt setting
/// must not silence the log.
Runtime::OrderedSet<int32_t> ParseTags(std::string_view text);
Runtime::OrderedSet<LogType> ParseTypes(std::string_view text);

}  // namespace QL
