#include "ql/docs/StringSanitizer.h"

#include "ql/core/Log.h"
#include "runtime/Text.h"

namespace QL {

namespace {

/// What a decoder puts in place of bytes that are no UTF-8, among them halves of surrogate pairs.
constexpr char16_t Replacement = 0xFFFD;

bool IsValid(char16_t unit) {
    return (unit >= ' ' && unit != Replacement) || unit == '\t' || unit == '\n' || unit == '\r';
}

}  // namespace

std::string StringSanitizer::Sanitize(std::string_view unsafeInput, std::string_view context) {
    const std::u16string input = Runtime::ToUtf16(unsafeInput);
    std::u16string safe;
    for (size_t i = 0; i < input.size(); ++i) {
        if (IsValid(input[i]))
            safe += input[i];
        else
            Log::TraceErrorFormat(LogTag::Utils, "Invalid char with code point {0:X} at pos {1} found ({2}).",
                                  static_cast<int32_t>(input[i]), i, context);
    }
    return Runtime::ToUtf8(safe);
}

}  // namespace QL
