/*
 * Parses JSON text into a tree and reads single members from it with forgiving getters. The parser
 * is a recursive descent over one shared position: ParseValue picks a method by the next
 * character, and objects and lists come back to it for their contents. The first fault throws and
 * ends the parse. The getters, in contrast, answer a missing or unsuitable member with a default
 * or null, and GetBool and GetLong also log an unsuitable one.
 */
#include "ql/json/JsonValue.h"

#include <algorithm>
#include <charconv>

#include "ql/docs/StringFormatter.h"
#include "ql/json/JsonWriter.h"
#include "ql/log/Log.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace QL {

namespace {

/// Reads a text from its start to its end. Beyond the standard it takes two things, and that is why no
/// library does this: bytes that are no UTF-8, which the writer stores as it gets them, so that one text cut
/// in the wrong place does not cost the player the save; and the escape of half a character, which becomes
/// U+FFFD, as servers that count in 16-bit units leave it in a shortened name.
class JsonParser {
public:
    explicit JsonParser(std::string_view text) : _text(text) {}

    JsonValue ParseDocument() {
        JsonValue value = ParseValue();
        SkipBlanks();
        if (_position < _text.size()) Fail("Nothing may follow the value");
        return value;
    }

private:
    JsonValue ParseValue() {
        SkipBlanks();
        switch (Peek()) {
            case '{':
                return ParseObject();
            case '[':
                return ParseList();
            case '"':
                return ParseText();
            case 't':
                return Literal("true", true);
            case 'f':
                return Literal("false", false);
            case 'n':
                return Literal("null", {});
            default:
                return ParseNumber();
        }
    }

    JsonValue ParseObject() {
        JsonValue::Object members;
        ParseItems('}', [&] {
            SkipBlanks();
            if (Peek() != '"') Fail("A member needs a name in quotes");
            // The reference is held while the value is parsed. That works because nested objects
            // fill maps of their own and leave this one alone.
            JsonValue& member = members[ParseText()];
            SkipBlanks();
            if (!Take(':')) Fail("A colon must follow a member's name");
            member = ParseValue();
        });
        return members;
    }

    JsonValue ParseList() {
        JsonValue::List items;
        ParseItems(']', [&] { items.push_back(ParseValue()); });
        return items;
    }

    template <class ParseItem>
    void ParseItems(char end, const ParseItem& parseItem) {
        constexpr int deepest = 200;  // no text may use up the stack
        // The 200th level still passes and the 201st throws. The count goes down again only on
        // success, which is enough since a parser is given up after a fault.
        if (++_depth > deepest) Fail("The text is nested too deeply");
        ++_position;
        SkipBlanks();
        if (!Take(end)) {
            // Each comma demands another item, so [1,] fails with "A value is missing" at the
            // bracket.
            do {
                parseItem();
                SkipBlanks();
            } while (Take(','));
            if (!Take(end)) Fail(end == '}' ? "The object does not end" : "The list does not end");
        }
        --_depth;
    }

    std::string ParseText() {
        std::string text;
        for (++_position;;) {
            // The parameter is unsigned so that bytes from 0x80 up, the parts of longer UTF-8
            // characters, do not count as negative and pass for control characters.
            const auto isSpecial = [](unsigned char c) { return c == '"' || c == '\\' || c < ' '; };
            const size_t end =
                std::find_if(_text.begin() + _position, _text.end(), isSpecial) - _text.begin();
            // Must come before the Take calls below, as the text may end without a closing quote.
            if (end == _text.size()) Fail("The text does not end");
            text.append(_text, _position, end - _position);
            _position = end;
            if (Take('"')) return text;
            if (!Take('\\')) Fail("A control character needs an escape");
            ParseEscape(text);
        }
    }

    void ParseEscape(std::string& text) {
        // The two strings run in parallel: 'n' has index 5 in the first, and index 5 of the second
        // is the line feed.
        constexpr std::string_view letters = "\"\\/bfnrt";
        constexpr std::string_view characters = "\"\\/\b\f\n\r\t";
        if (Peek() == 'u') {
            std::u16string units;  // a character may take two of them
            while (_text.substr(_position).starts_with(units.empty() ? "u" : "\\u")) {
                _position += units.empty() ? 1 : 2;
                units += ParseUnit();
            }
            text += Runtime::ToUtf8(units);
            return;
        }
        const size_t index = letters.find(Peek());
        if (index == std::string_view::npos) Fail("There is no such escape");
        text += characters[index];
        ++_position;
    }

    char16_t ParseUnit() {
        uint16_t unit = 0;
        const char* start = _text.data() + _position;
        const char* end = start + std::min<size_t>(4, _text.size() - _position);
        // Fewer than four hex digits, or a text that ends too early, leave the pointer short of
        // start + 4. Four digits reach FFFF at most, so the 16-bit unit cannot overflow.
        if (std::from_chars(start, end, unit, 16).ptr != start + 4) Fail("An escape needs four digits");
        _position += 4;
        return unit;
    }

    JsonValue ParseNumber() {
        const size_t start = _position;
        const bool isNegative = Take('-');
        // Any character that starts no other value lands here, and so does the end of the text,
        // for which Peek gives a zero character.
        if (!isNegative && !IsDigit(Peek())) Fail("A value is missing");
        // A leading zero must stand alone: in 012 the zero is taken, and the digit after it fails
        // the check at the end.
        if (!Take('0')) SkipDigits();
        if (Take('.')) SkipDigits();
        if (Take('e') || Take('E')) {
            if (!Take('+')) Take('-');
            SkipDigits();
        }
        if (IsDigit(Peek()) || Peek() == '-') Fail("This is no value");
        // The digits are kept as written, so nothing is rounded here; 1.50 stays "1.50" until
        // somebody asks for a number.
        return JsonValue::Number{std::string(_text.substr(start, _position - start))};
    }

    static bool IsDigit(char c) { return c >= '0' && c <= '9'; }
    void SkipDigits() {
        if (!IsDigit(Peek())) Fail("A digit is missing");
        while (IsDigit(Peek())) ++_position;
    }

    JsonValue Literal(std::string_view word, JsonValue value) {
        // Just the word itself is compared. In "nullx" the rest is left for the caller, which
        // finds neither a comma nor an end there.
        if (!_text.substr(_position).starts_with(word)) Fail("This is no value");
        _position += word.size();
        return value;
    }

    void SkipBlanks() {
        while (_position < _text.size() &&
               std::string_view(" \t\r\n").find(_text[_position]) != std::string::npos)
            ++_position;
    }
    // The zero character at the end spares the callers a bounds check. Take must never be asked
    // for it, or the position would run past the text.
    char Peek() const { return _position < _text.size() ? _text[_position] : '\0'; }
    bool Take(char c) {
        if (Peek() != c) return false;
        ++_position;
        return true;
    }

    [[noreturn]] void Fail(std::string_view problem) const {
        // Counts UTF-16 units rather than bytes: an "é" before the fault moves the position by
        // one, though it takes two bytes.
        const auto position = static_cast<int64_t>(Runtime::Utf16Length(_text.substr(0, _position)));
        throw JsonException(Runtime::Format("{0} at {1} in {2}", problem, position,
                                            StringFormatter::GetPartAround(_text, position, 50)));
    }

    std::string_view _text;
    size_t _position = 0;
    int _depth = 0;
};

void ReportUnreadable(std::string_view key, const JsonValue& value, std::string_view wanted) {
    Log::TraceException(Runtime::ExceptionPtr::Make<JsonException>(Runtime::Format(
                            "The member '{0}' is no {1}: {2}", key, wanted, value.ToString())),
                        true);
}

}  // namespace

// Goes through the writer and the parser, so that the value has the same form as one read back
// from written text.
JsonValue::JsonValue(double number) {
    JsonWriter writer;
    writer.Real(Runtime::NumberText(number));
    *this = Parse(writer.Take());
}

JsonValue JsonValue::Parse(std::string_view text) {
    return JsonParser(text).ParseDocument();
}

std::string JsonValue::ToString() const {
    JsonWriter writer;
    writer.Value(*this);
    return writer.Take();
}

// Gives null for a value that is no object, so the getters below treat that like a missing key.
const JsonValue* JsonValue::Find(const std::string& key) const {
    const Object* members = AsDict();
    return members ? members->Find(key) : nullptr;
}

// Three outcomes: a missing key gives an empty text, a text gives itself, and anything else, null
// included, gives nullopt.
std::optional<std::string> JsonValue::GetStr(const std::string& key) const {
    const JsonValue* value = Find(key);
    if (!value) return "";
    const std::string* text = value->AsStr();
    return text ? std::optional(*text) : std::nullopt;
}

bool JsonValue::GetBool(const std::string& key) const {
    const JsonValue* value = Find(key);
    if (!value || value->IsNull()) return false;
    if (const bool* flag = value->AsBool()) return *flag;
    ReportUnreadable(key, *value, "flag");
    return false;
}

int64_t JsonValue::GetLong(const std::string& key) const {
    const JsonValue* value = Find(key);
    if (!value || value->IsNull()) return 0;
    if (const Number* number = value->AsNumber()) {
        // A number that does not read as a whole one goes straight to the report and gives 0. It
        // is not truncated, unlike a text.
        if (const auto whole = Runtime::ParseStrictInteger(number->Text)) return *whole;
    } else if (const std::string* text = value->AsStr()) {
        // Whole numbers are tried first because a double cannot hold them all: 9007199254740993
        // would come back as 9007199254740992. A text such as "2.7" gives 2.
        if (const auto whole = Runtime::ParseLenient<int64_t>(*text)) return *whole;
        if (const auto real = Runtime::ParseLenient<double>(*text)) return Runtime::TruncateToInt64(*real);
    }
    ReportUnreadable(key, *value, "whole number");
    return 0;
}

// Returns the value rather than its members, so that the getters can be called on the result.
// Another kind of value gives null without a log entry.
const JsonValue* JsonValue::GetDict(const std::string& key) const {
    const JsonValue* value = Find(key);
    return value && value->AsDict() ? value : nullptr;
}

const JsonValue::List* JsonValue::GetList(const std::string& key) const {
    const JsonValue* value = Find(key);
    return value ? value->AsList() : nullptr;
}

}  // namespace QL
