#include "ql/docs/StringSanitizer.h"

#include "ql/core/Log.h"
#include "runtime/Text.h"

namespace QL {

namespace {

/// What a decoder puts in place of bytes that are no UTF-8, among them halves of surrogate pairs.
constexpr char16_t Replacement = 0xFFFD;

bool IsValid(char16_t unit) {
    return unit != Replacement && StringSanitizer::IsValidUnescapedXmlChar(unit);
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
            if (IsValid(unit))
                safe += unit;
            else
                Log::TraceErrorFormat(LogTag::Utils,
                                      "Invalid char with code point {0:X} at pos {1} found ({2}).",
                                      static_cast<int32_t>(unit), position, context);
            ++position;
        }
        piece = Runtime::ToUtf8(safe);
        ++position;
    }
    return Runtime::Join(replacement, pieces);
}

std::string StripQuotes(std::string text) {
    std::erase_if(text, [](char c) { return c == '"' || c == '\''; });
    return text;
}

}  // namespace QL
