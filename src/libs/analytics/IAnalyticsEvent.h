#pragma once

#include <optional>
#include <string>

#include "runtime/OrderedMap.h"

namespace QL {

class JsonValue;

/// The value of a property. The server takes text only, so whatever is given becomes text at once: numbers
/// with a point, flags as "True" and "False", enumerations by name, dates as "12/31/2024 23:59:59".
struct AnalyticsValue {
    AnalyticsValue() = default;
    AnalyticsValue(std::nullptr_t) {}
    template <Runtime::Writable T>
    AnalyticsValue(const T& value) : Text(Runtime::ToText(value)) {}
    template <Runtime::Writable T>
    AnalyticsValue(const std::optional<T>& value) : Text(Runtime::ToText(value)) {}
    /// A text without its quotes, null as nothing.
    AnalyticsValue(const JsonValue& value);

    bool operator==(const AnalyticsValue&) const = default;

    std::string Text;
};

using AnalyticsProperties = Runtime::OrderedMap<std::string, AnalyticsValue>;
using TextMap = Runtime::OrderedMap<std::string, std::string>;

/// The members of a JSON object; anything else has none.
AnalyticsProperties ToProperties(const JsonValue& object);
AnalyticsProperties ToProperties(const TextMap& texts);

/// Something that happened and that the game's makers want to know of. Each kind of event is a record that
/// fills in its name and its properties.
struct IAnalyticsEvent {
    std::string EventName;
    AnalyticsProperties EventProperties = {};

    /// Replaces those of the same names.
    void Add(const AnalyticsProperties& properties);
};

}  // namespace QL
