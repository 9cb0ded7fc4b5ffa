#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "ql/core/Log.h"
#include "runtime/Exception.h"

/// What several config records do with their texts and lists.
namespace Rerorod {

/// Digits with an optional sign and surrounding blanks, as far as the type can hold the number.
std::optional<int32_t> ParseWholeNumber(std::string_view text);

/// The first record of that name, letter case included; null when there is none. It lives as long as the
/// list.
template <class Record>
const Record* FindByName(const std::vector<Record>& records, std::string_view name) {
    for (const Record& record : records) {
        if (record.Name == name) return &record;
    }
    return nullptr;
}

/// Logs the names that come more than once, in a message whose {0} they fill; a missing name throws an
/// ArgumentNullException.
template <class Record>
void CheckNames(const std::vector<Record>& records, std::string_view duplicateMessage) {
    for (const Record& record : records) {
        if (record.Name.empty()) throw Runtime::ArgumentNullException("Name");
        if (FindByName(records, record.Name) != &record)
            QL::Log::TraceErrorFormat(QL::LogTag::Configs, duplicateMessage, record.Name);
    }
}

}  // namespace Rerorod
