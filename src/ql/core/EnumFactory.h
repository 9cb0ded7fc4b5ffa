#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "runtime/TypeInfo.h"

namespace QL {

/// The members of a described enumeration under the names that stored texts use, by ascending bits: negative
/// values come last.
const std::vector<Runtime::EnumMember>& EnumMembersOf(const std::type_info& type);

/// A stored name, a member's name in any letter case, several of them joined by commas, or a number, be it a
/// member's or not. Nothing for any other text.
std::optional<int64_t> ParseEnum(const std::type_info& type, std::string_view text);
std::string WriteEnum(const std::type_info& type, int64_t value);
void ReportUnreadableEnum(const std::type_info& type, std::string_view text);

/// Turns one enumeration into text and back. Each has its factory, which fixes what unreadable text becomes:
/// `using CdnModeFactory = EnumFactory<CdnMode>;`.
template <class E, E DefaultValue = E{}>
struct EnumFactory {
    /// False for unreadable text, which is logged and gives the default.
    static bool TryParse(std::string_view text, E& result, E missing = DefaultValue, bool silent = false) {
        const std::optional<int64_t> value = ParseEnum(typeid(E), text);
        const bool fits = value && static_cast<int64_t>(static_cast<E>(*value)) == *value;
        result = fits ? static_cast<E>(*value) : missing;
        if (!fits && !silent) ReportUnreadableEnum(typeid(E), text);
        return fits;
    }
    static E Parse(std::string_view text, E missing = DefaultValue) {
        E result;
        TryParse(text, result, missing);
        return result;
    }
    static std::string ConvertToString(E value) { return WriteEnum(typeid(E), static_cast<int64_t>(value)); }

    static std::vector<E> GetValues() {
        std::vector<E> values;
        for (const Runtime::EnumMember& member : EnumMembersOf(typeid(E)))
            values.push_back(static_cast<E>(member.Value));
        return values;
    }
    static std::vector<std::string> GetNames() {
        std::vector<std::string> names;
        for (const Runtime::EnumMember& member : EnumMembersOf(typeid(E))) names.push_back(member.Name);
        return names;
    }
};

template <class E>
    requires std::is_enum_v<E>
std::string ConvertToString(E value) {
    return EnumFactory<E>::ConvertToString(value);
}

}  // namespace QL
