#pragma once

#include <string>
#include <string_view>

namespace QL {

struct StringSanitizer {
    /// The text without the characters that no saved document can hold: control characters and what is no
    /// UTF-8. Each one dropped is an error in the log, which names the context.
    static std::string Sanitize(std::string_view unsafeInput, std::string_view context);
    /// False for the control characters, but for tabs and the ends of lines.
    static bool IsValidUnescapedXmlChar(char16_t ch) {
        return ch >= ' ' || ch == '\t' || ch == '\n' || ch == '\r';
    }

    // Of one 16-bit unit among its neighbours; zero stands for a missing one. Each that fails logs an error.
    static bool CheckCharAlone(char16_t ch, size_t pos, std::string_view context);
    static bool CheckHighSurrogate(char16_t ch, size_t pos, char16_t nextChar, std::string_view context);
    static bool CheckLowSurrogate(char16_t ch, size_t pos, char16_t prevChar, std::string_view context);
};

/// Without single and double quotes, wherever they stand.
std::string StripQuotes(std::string text);

}  // namespace QL
