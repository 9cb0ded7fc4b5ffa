#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace QL {

/// Cuts short, printable excerpts out of long texts for error messages. Positions count 16-bit units and may
/// lie outside the text.
struct StringFormatter {
    /// "[2-9]: '...part'": the characters from the first position to the last, both included.
    static std::string GetSpan(std::string_view text, int64_t first, int64_t last);
    static std::string GetPartAround(std::string_view text, int64_t center, int64_t scope) {
        return GetSpan(text, center - scope, center + scope);
    }
    static std::string GetPartAtStart(std::string_view text, int64_t length) {
        return GetSpan(text, 0, length);
    }
    /// Control characters and backslashes as "\n", "\\" and so on.
    static std::string GetWriteSafeString(std::string_view input);
};

}  // namespace QL
