/*
 * Builds JSON text in one string through a small state machine. Begin, Key, Text and Token first
 * call Separate, which decides from _isFirst, _hasKey and _depth whether a comma or a line break
 * is due. Value walks a JsonValue tree and breaks it down into these calls. Callers pair each
 * Begin with an End of the matching bracket and let a value follow each Key.
 */
#include "ql/json/JsonWriter.h"

#include <array>
#include <utility>

namespace QL {

namespace {

/// The letter of a short escape, 'u' for the long one, 0 for characters that stand for themselves.
constexpr std::array<char, 256> Escapes = [] {
    std::array<char, 256> escapes{};
    for (int c = 0; c < ' '; ++c) escapes[c] = 'u';
    for (const char c : {'<', '>', '&', '\'', '"'}) escapes[c] = 'u';
    // These come after the loop over the control characters, because they replace the 'u' it gave
    // to '\b' or '\n'.
    for (const auto& [c, letter] :
         {std::pair{'\b', 'b'}, {'\t', 't'}, {'\n', 'n'}, {'\f', 'f'}, {'\r', 'r'}, {'\\', '\\'}})
        escapes[c] = letter;
    return escapes;
}();

char EscapeOf(char c) {
    return Escapes[static_cast<unsigned char>(c)];
}

}  // namespace

void JsonWriter::Begin(char bracket) {
    Separate();
    _json += bracket;
    _isFirst = true;
    ++_depth;
}

void JsonWriter::End(char bracket) {
    // The depth falls first, so that the bracket lines up with the line that opened it. An empty
    // list stays "[]".
    --_depth;
    if (!_isFirst) BreakLine();
    _json += bracket;
    _isFirst = false;
}

void JsonWriter::Key(std::string_view key) {
    Separate();
    Quote(key);
    _json += _indented ? ": " : ":";
    _hasKey = true;
}

void JsonWriter::Text(std::string_view text) {
    Separate();
    Quote(text);
}

void JsonWriter::Token(std::string_view token) {
    Separate();
    _json += token;
}

void JsonWriter::Real(std::string text) {
    if (text.ends_with('N') || text.ends_with('y')) return Text(text);  // "NaN", "Infinity"
    // "5" becomes "5.0", while "0.5" and "1E+20" stay.
    if (text.find_first_of(".E") == std::string::npos) text += ".0";
    Token(text);
}

void JsonWriter::Value(const JsonValue& value) {
    if (const bool* flag = value.AsBool()) {
        Token(*flag ? "true" : "false");
    } else if (const JsonValue::Number* number = value.AsNumber()) {
        Token(number->Text);
    } else if (const std::string* text = value.AsStr()) {
        Text(*text);
    } else if (const JsonValue::List* items = value.AsList()) {
        Begin('[');
        for (const JsonValue& item : *items) Value(item);
        End(']');
    } else if (const JsonValue::Object* members = value.AsDict()) {
        Begin('{');
        for (const auto& [key, member] : *members) {
            Key(key);
            Value(member);
        }
        End('}');
    } else {
        Token("null");
    }
}

void JsonWriter::Separate() {
    // A value behind its key needs neither comma nor line break.
    if (std::exchange(_hasKey, false)) return;
    if (!std::exchange(_isFirst, false)) _json += ',';
    if (_depth > 0) BreakLine();
}

void JsonWriter::BreakLine() {
    if (_indented) _json.append(1, '\n').append(2 * _depth, ' ');
}

void JsonWriter::Quote(std::string_view text) {
    _json += '"';
    size_t written = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        const char escape = EscapeOf(text[i]);
        if (!escape) continue;
        _json.append(text, written, i - written);
        written = i + 1;
        _json += '\\';
        _json += escape;
        if (escape != 'u') continue;
        constexpr std::string_view digits = "0123456789abcdef";
        _json.append("00").append(1, digits[text[i] >> 4]).append(1, digits[text[i] & 15]);
    }
    _json.append(text, written) += '"';
}

}  // namespace QL
