#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ql/json/ObjectJsonSerializer.h"

namespace Quenlor::Ostrel {

// For members of documents in which "missing" and "empty" differ
using Text = std::optional<std::string>;
template <class T>
using List = std::optional<std::vector<T>>;

/// Keys count in any letter case, and unknown ones are skipped. Nothing for the JSON null; a text that does
/// not fit the record throws.
template <class Record>
std::optional<Record> ReadJson(std::string_view json, std::vector<QL::JsonConverter> converters = {}) {
    return QL::ObjectJsonSerializer({.IgnoreCase = true, .Converters = std::move(converters)})
        .ToObject<std::optional<Record>>(json);
}

}  // namespace Quenlor::Ostrel
