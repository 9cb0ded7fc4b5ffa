#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "ql/core/Exceptions.h"
#include "runtime/OrderedMap.h"

namespace QL {

struct JsonException : WrapperException {
    using WrapperException::WrapperException;
};

/// Any piece of JSON as a tree that can be read and changed: null, a flag, a number, a text, a list or an
/// object whose members keep their order. It serves where no class describes the text, or not yet. The Get
/// operations read a member of an object and never fail: what cannot be read is logged and gives a neutral
/// value.
class JsonValue {
public:
    using Object = Runtime::OrderedMap<std::string, JsonValue>;
    using List = std::vector<JsonValue>;
    /// As it is written, so that nothing is lost before somebody knows which type it shall have.
    struct Number {
        std::string Text;
    };

    JsonValue() = default;
    template <std::integral T>
    JsonValue(T value) {
        if constexpr (std::same_as<T, bool>)
            _value = value;
        else
            _value = Number{std::to_string(value)};
    }
    JsonValue(double number);
    JsonValue(Number number) : _value(std::move(number)) {}
    JsonValue(const char* text) : _value(std::string(text)) {}
    JsonValue(std::string text) : _value(std::move(text)) {}
    JsonValue(List items) : _value(std::move(items)) {}
    JsonValue(Object members) : _value(std::move(members)) {}

    /// Throws a JsonException that tells the place of the first fault.
    static JsonValue Parse(std::string_view text);
    std::string ToString() const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(_value); }
    /// Null when the value is of another kind.
    Object* AsDict() { return std::get_if<Object>(&_value); }
    const Object* AsDict() const { return std::get_if<Object>(&_value); }
    List* AsList() { return std::get_if<List>(&_value); }
    const List* AsList() const { return std::get_if<List>(&_value); }
    const std::string* AsStr() const { return std::get_if<std::string>(&_value); }
    const Number* AsNumber() const { return std::get_if<Number>(&_value); }
    const bool* AsBool() const { return std::get_if<bool>(&_value); }

    /// The member's text; empty when it is absent, nothing when it is no text.
    std::optional<std::string> GetStr(const std::string& key) const;
    bool GetBool(const std::string& key) const;
    /// A whole number, also one that is written as text; the text "12.9" gives 12.
    int64_t GetLong(const std::string& key) const;
    int32_t GetInt(const std::string& key) const { return static_cast<int32_t>(GetLong(key)); }
    /// Null when the member is absent or of another kind.
    const JsonValue* GetDict(const std::string& key) const;
    const List* GetList(const std::string& key) const;

private:
    const JsonValue* Find(const std::string& key) const;

    std::variant<std::monostate, bool, Number, std::string, List, Object> _value;
};

}  // namespace QL
