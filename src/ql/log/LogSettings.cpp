/*
 * Turns the text resource into settings: each line is split at its first colon, the name picks the
 * field, and the value is read as a list. The same list parsers read back the filters stored on
 * the device. A line without a colon or with another name is passed over, and a repeated name
 * replaces the earlier value.
 */
#include "ql/log/LogSettings.h"

#include "engine/files/Resources.h"
#include "ql/core/EnumFactory.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace QL {

DESCRIBE_ENUM(HandlerType, "QL.Utils.Logger.HandlerType", None, FileHandler, ConsoleHandler)

namespace {

template <class E>
std::vector<E> ParseMembers(std::string_view text) {
    std::vector<E> members;
    for (const std::string& part : Runtime::Split(text, "|")) {
        E member;
        if (EnumFactory<E>::TryParse(part, member, E{}, true)) members.push_back(member);
    }
    return members;
}

}  // namespace

Runtime::OrderedSet<int32_t> ParseTags(std::string_view text) {
    Runtime::OrderedSet<int32_t> tags;
    for (const std::string& part : Runtime::Split(text, "|")) {
        const std::optional<int64_t> tag = Runtime::ParseStrictInteger(part);
        // Casting there and back finds numbers beyond 32 bits: 4294967303 would otherwise pass as
        // tag 7.
        if (tag && *tag == static_cast<int32_t>(*tag)) tags.Add(static_cast<int32_t>(*tag));
    }
    return tags;
}

Runtime::OrderedSet<LogType> ParseTypes(std::string_view text) {
    Runtime::OrderedSet<LogType> types;
    for (const LogType type : ParseMembers<LogType>(text)) types.Add(type);
    return types;
}

LogSettings LogSettings::Load() {
    LogSettings settings;
    const std::string text = Engine::Resources::Shared().Text("LogSettings").value_or("");
    for (const std::string& line : Runtime::Split(text, "\n")) {
        const size_t colon = line.find(':');
        if (colon == std::string::npos) continue;
        const std::string_view name = Runtime::Trim(std::string_view(line).substr(0, colon));
        const std::string_view value = Runtime::Trim(std::string_view(line).substr(colon + 1));
        if (name == "Tags") {
            // "Any" is no number, so it leaves Tags empty and AnyTag alone carries the choice. A
            // list such as 7|143 turns the default AnyTag off.
            settings.AnyTag = value == "Any";
            settings.Tags = ParseTags(value);
        } else if (name == "Types") {
            settings.AnyType = value == "Any";
            settings.Types = ParseTypes(value);
        } else if (name == "Handlers") {
            settings.Handlers = ParseMembers<HandlerType>(value);
        }
    }
    return settings;
}

}  // namespace QL
