/*
 * Filters text one UTF-16 unit at a time and logs each unit it rejects. Sanitize decodes the
 * input, drops the rejected units and encodes the rest again; the surrogate checks judge a unit by
 * one neighbour and change nothing. Rejections go through one helper, which returns false so that
 * a check can log and fail in one expression.
 */
#include "ql/docs/StringSanitizer.h"

#include "ql/log/Log.h"
#include "runtime/Text.h"

namespace QL {

namespace {

/// What a decoder puts in place of bytes that are no UTF-8, among them halves of surrogate pairs.
constexpr char16_t Replacement = 0xFFFD;

constexpr std::string_view InvalidChar = "Invalid char with code point {0:X} at pos {1} found ({2}).";

bool IsHighSurrogate(char16_t unit) {
    return unit >= 0xD800 && unit < 0xDC00;
}

bool IsLowSurrogate(char16_t unit) {
    return unit >= 0xDC00 && unit < 0xE000;
}

bool RejectUnit(std::string_view complaint, char16_t unit, size_t position, std::string_view context) {
    Log::TraceErrorFormat(LogTag::Utils, complaint, static_cast<int32_t>(unit), position, context);
    return false;
}

}  // namespace

std::string StringSanitizer::Sanitize(std::string_view unsafeInput, std::string_view context) {
    // A replacement character that stands in the input is no fault, so it is kept apart from those of the
    // decoder.
    constexpr std::string_view replacement = "\uFFFD";
    std::vector<std::string> pieces = Runtime::Split(unsafeInput, replacement);
    size_t position = 0;
    for (std::string& piece : pieces) {
        std::u16string safe;
        for (const char16_t unit : Runtime::ToUtf16(piece)) {
            if (unit == Replacement)
                RejectUnit(InvalidChar, unit, position, context);
            else if (CheckCharAlone(unit, position, context))
                safe += unit;
            // Dropped units count too, so logged positions refer to the input and not to the
            // result.
            ++position;
        }
        piece = Runtime::ToUtf8(safe);
        // Steps over the replacement character between two pieces: in "a", U+FFFD and a control
        // character, the last is logged at position 2.
        ++position;
    }
    return Runtime::Join(replacement, pieces);
}

// Halves of surrogate pairs pass here, so Sanitize keeps pairs whole; the two checks below test
// the pairing.
bool StringSanitizer::CheckCharAlone(char16_t ch, size_t pos, std::string_view context) {
    return IsValidUnescapedXmlChar(ch) || RejectUnit(InvalidChar, ch, pos, context);
}

bool StringSanitizer::CheckHighSurrogate(char16_t ch, size_t pos, char16_t nextChar,
                                         std::string_view context) {
    // Units other than high halves pass. A high half at the end of a text has zero as its
    // neighbour and fails.
    if (!IsHighSurrogate(ch) || IsLowSurrogate(nextChar)) return true;
    return RejectUnit("Invalid char with code point {0:X} at pos {1} found: missing surrogate tail ({2})!",
                      ch, pos, context);
}

bool StringSanitizer::CheckLowSurrogate(char16_t ch, size_t pos, char16_t prevChar,
                                        std::string_view context) {
    if (!IsLowSurrogate(ch) || IsHighSurrogate(prevChar)) return true;
    return RejectUnit("Invalid char with code point {0:X} at pos {1} found: missing surrogate head ({2})!",
                      ch, pos, context);
}

std::string StripQuotes(std::string text) {
    // Both quotes are ASCII, so removing single bytes cannot cut into a longer UTF-8 character.
    std::erase_if(text, [](char c) { return c == '"' || c == '\''; });
    return text;
}

}  // namespace QL
