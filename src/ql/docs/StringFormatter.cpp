/*
 * Cuts a range out of a text, clamped to the text's bounds, escapes it and labels it with its
 * positions. Escaping comes after cutting, so the positions refer to the raw text.
 */
#include "ql/docs/StringFormatter.h"

#include <algorithm>

#include "ql/log/Log.h"
#include "runtime/Text.h"

namespace QL {

std::string StringFormatter::GetSpan(std::string_view text, int64_t first, int64_t last) {
    const auto length = static_cast<int64_t>(Runtime::Utf16Length(text));
    const int64_t from = std::max<int64_t>(first, 0);
    const int64_t to = std::min(last, length - 1);
    // A start directly after the end is an empty part and allowed, as with an empty text, where
    // from is 0 and to is -1. Further out, the error is logged and a placeholder returned.
    if (from > to + 1) {
        Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::ArgumentOutOfRangeException>(Runtime::Format(
                                "A text of {0} has no part from {1} to {2}", length, from, to)),
                            true);
        return "internal_error";
    }
    // "abcdefghij" from 2 to 4 gives "[2-4]: '...cde...'".
    return Runtime::Format("[{0}-{1}]: '{2}{3}{4}'", from, to, first > 0 ? "..." : "",
                           GetWriteSafeString(Runtime::Utf16Substring(text, from, to - from + 1)),
                           last >= length - 1 ? "" : "...");
}

std::string StringFormatter::GetWriteSafeString(std::string_view input) {
    using namespace std::string_view_literals;
    // The sv suffix keeps the leading NUL, at which a plain literal would end. Each letter must
    // stand at the same index as its character in the string above.
    constexpr std::string_view escaped = "\0\a\b\t\n\v\f\r\\"sv;
    constexpr std::string_view letters = "0abtnvfr\\";
    std::string safe;
    for (const char c : input) {
        const size_t index = escaped.find(c);
        if (index != std::string_view::npos) safe += '\\';
        safe += index == std::string_view::npos ? c : letters[index];
    }
    return safe;
}

}  // namespace QL
