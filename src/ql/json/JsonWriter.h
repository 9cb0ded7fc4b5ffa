#pragma once

#include <string>
#include <string_view>

#include "ql/json/JsonValue.h"

namespace QL {

/// Puts JSON text together, one token after the other; commas and line breaks come by themselves. Characters
/// that mean something in markup are escaped, so that the text can stand in any page or attribute.
class JsonWriter {
public:
    explicit JsonWriter(bool indented = false) : _indented(indented) {}

    /// '{' and '}', '[' and ']'
    void Begin(char bracket);
    void End(char bracket);
    void Key(std::string_view key);

    void Text(std::string_view text);
    /// A number, a flag or null as it stands.
    void Token(std::string_view token);
    /// The shortest text of a real number, which gets a decimal point when it has none. What is no number is
    /// written as text.
    void Real(std::string text);
    void Value(const JsonValue& value);

    std::string Take() { return std::move(_json); }

private:
    void Separate();
    void BreakLine();
    void Quote(std::string_view text);

    const bool _indented;
    int _depth = 0;
    bool _isFirst = true;
    bool _hasKey = false;
    std::string _json;
};

}  // namespace QL
