#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

#include "runtime/Exception.h"
#include "runtime/Text.h"

namespace Runtime {

std::string EnumText(const std::type_info& type, int64_t value);

/// One argument of Format: it remembers the value's address and how to write it, so that a log line which no
/// filter lets pass costs no text. It must not outlive the call that it was made for.
class FormatArgument {
public:
    template <class T>
    FormatArgument(const T& value) : _value(&value), _write(&Write<T>) {}

    std::string ToText(std::string_view form) const { return _write(_value, form); }

private:
    template <class T>
    static std::string Write(const void* value, std::string_view form);

    const void* _value;
    std::string (*_write)(const void* value, std::string_view form);
};

/// Fills "{index[,width][:form]}" with the arguments, "{{" and "}}" standing for braces. Numbers
/// know D, X, F, N, G and patterns such as "0.#" and "### ###"; dates know patterns such as "yyyy-MM-dd
/// HH-mm". What is missing or null prints nothing, flags print "True" and "False", enumerations their
/// member's name. A wrong pattern, or an index without argument, throws a FormatException; extra arguments
/// are ignored.
std::string FormatList(std::string_view pattern, const FormatArgument* arguments, size_t count);

template <class... Args>
std::string Format(std::string_view pattern, const Args&... args) {
    const FormatArgument arguments[] = {args..., FormatArgument(0)};
    return FormatList(pattern, arguments, sizeof...(Args));
}

/// The form of a single value, as Format writes it.
template <class T>
std::string ToText(const T& value, std::string_view form = {}) {
    return FormatArgument(value).ToText(form);
}

/// What ToText and Format can write.
template <class T>
concept Writable =
    std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_convertible_v<const T&, std::string_view> ||
    requires(const T& value) { value.ToString(); };

// How each family of values is written. A class takes part by offering ToString(), with or without a
// form. The size in bytes is what X shows of a negative number.
std::string WriteInteger(int64_t value, std::string_view form, size_t size = sizeof(int64_t));
std::string WriteUnsigned(uint64_t value, std::string_view form);
std::string WriteReal(double value, bool singlePrecision, std::string_view form);

template <class T>
std::string FormatArgument::Write(const void* address, std::string_view form) {
    const T& value = *static_cast<const T*>(address);
    if constexpr (std::is_same_v<T, std::nullptr_t> || std::is_same_v<T, std::nullopt_t>) {
        return {};
    } else if constexpr (std::is_same_v<T, bool>) {
        return value ? "True" : "False";
    } else if constexpr (std::is_same_v<T, char>) {
        return std::string(1, value);
    } else if constexpr (std::is_same_v<T, char16_t> || std::is_same_v<T, char32_t>) {
        return ToUtf8(static_cast<char32_t>(value));
    } else if constexpr (std::is_enum_v<T>) {
        return form.empty() ? EnumText(typeid(T), static_cast<int64_t>(value))
                            : WriteInteger(static_cast<int64_t>(value), form, sizeof(T));
    } else if constexpr (std::is_floating_point_v<T>) {
        return WriteReal(value, std::is_same_v<T, float>, form);
    } else if constexpr (std::is_unsigned_v<T>) {
        return WriteUnsigned(value, form);
    } else if constexpr (std::is_integral_v<T>) {
        return WriteInteger(value, form, sizeof(T));
    } else if constexpr (std::is_same_v<T, const char*> || std::is_same_v<T, char*>) {
        return value ? value : "";
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        return std::string(std::string_view(value));
    } else if constexpr (requires { value.ToString(form); }) {
        return value.ToString(form);
    } else if constexpr (requires { value.ToString(); }) {
        return value.ToString();
    } else if constexpr (std::is_base_of_v<std::exception, T>) {
        return value.what();
    } else if constexpr (requires { value ? &*value : nullptr; }) {  // pointers of every kind, optional
        return value ? FormatArgument(*value).ToText(form) : std::string();
    } else {
        static_assert(sizeof(T) == 0, "give this class a ToString() so that it can be written");
    }
}

}  // namespace Runtime
