#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "ql/core/EnumFactory.h"
#include "runtime/Text.h"

namespace QL {

/// How the values of one type stand in config documents: as the text of an attribute. Numbers, flags, texts,
/// dates, durations, type names and every described value or enumeration have a form already; a program adds
/// its own where another one is wanted. Only real numbers, durations and written dates look at the format
/// that a member asks for. Reading never fails: unreadable text gives zero, false, the smallest date.
struct ValueForm {
    /// False when the text stands for no value, so that a member keeps the one it has.
    using Parser = std::function<bool(std::string_view text, const std::string& format, void* value)>;
    /// Empty when the value has no text.
    using Serializer = std::function<std::string(const void* value, const std::string& format)>;

    const Runtime::TypeInfo* Type = nullptr;
    Parser Parse = {};
    Serializer Serialize = {};
    bool IgnoresCase = false;
};

enum class EnumNames { AsDeclared, LowerCase };

/// An enumeration that is read in any letter case, as its factory does, which also gives the value of
/// unreadable text. Without this form names must be exact, and unreadable text gives 0.
template <class E, E DefaultValue>
ValueForm FactoryForm(EnumFactory<E, DefaultValue>, EnumNames names = EnumNames::AsDeclared) {
    using Factory = EnumFactory<E, DefaultValue>;
    return {.Type = &Runtime::TypeOf<E>(),
            .Parse =
                [](std::string_view text, const std::string&, void* value) {
                    Factory::TryParse(text, *static_cast<E*>(value));
                    return true;
                },
            .Serialize =
                [names](const void* value, const std::string&) {
                    const std::string name = Factory::ConvertToString(*static_cast<const E*>(value));
                    return names == EnumNames::LowerCase ? Runtime::ToLower(name) : name;
                },
            .IgnoresCase = true};
}

/// The form that a type has by itself; without parser when it is no value.
ValueForm DefaultForm(const Runtime::TypeInfo& type);

}  // namespace QL
