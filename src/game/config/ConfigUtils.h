#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "ql/log/Log.h"
#include "runtime/OrderedMap.h"

/// What several config records, and the code that hands them out, do with texts, lists and whole configs.
namespace Rerorod {

/// Gives back a text that its record cannot do without. When it is missing, an ArgumentNullException makes
/// the whole document unreadable.
const std::string& RequireText(const std::string& text, const char* member);

/// The record at the index, counted from 0; null when there is none. It lives as long as the list.
template <class Record>
const Record* FindAt(const std::vector<Record>& records, int64_t index) {
    return index >= 0 && index < std::ssize(records) ? &records[static_cast<size_t>(index)] : nullptr;
}

/// The first record of that name, letter case included; null when there is none. It lives as long as the
/// list.
template <class Record>
const Record* FindByName(const std::vector<Record>& records, std::string_view name) {
    for (const Record& record : records) {
        if (record.Name == name) return &record;
    }
    return nullptr;
}

/// All records must have a name. Names that come more than once are logged, in a message whose {0} they fill.
template <class Record>
void CheckNames(const std::vector<Record>& records, std::string_view duplicateMessage) {
    for (const Record& record : records) {
        if (FindByName(records, RequireText(record.Name, "Name")) != &record)
            QL::Log::TraceErrorFormat(QL::LogTag::Configs, duplicateMessage, record.Name);
    }
}

/// A part of a config, or null, which keeps the config alive.
template <class Part, class Config>
std::shared_ptr<const Part> Share(const std::shared_ptr<Config>& config, const Part* part) {
    return part ? std::shared_ptr<const Part>(config, part) : nullptr;
}

/// The config that is known under the name, or else what can be loaded now. A failure is logged, in a message
/// whose {0} the name fills, and the next call tries again.
template <class Config, class Load>
std::shared_ptr<const Config> FindOrLoad(
    Runtime::OrderedMap<std::string, std::shared_ptr<const Config>>& known, const std::string& name,
    std::string_view failure, const Load& load) {
    if (const auto* present = known.Find(name)) return *present;
    const std::shared_ptr<const Config> loaded = load(name);
    if (loaded) return known.Add(name, loaded);
    QL::Log::TraceErrorFormat(QL::LogTag::Configs, failure, name);
    return nullptr;
}

}  // namespace Rerorod
