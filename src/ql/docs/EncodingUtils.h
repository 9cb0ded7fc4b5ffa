#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "ql/core/Result.h"

namespace QL {

/// Base64 as stored documents and web headers use it: the standard alphabet, "=" at the end, no line breaks.
struct EncodingUtils {
    static std::string StringToBase64(std::string_view text);
    /// Blanks between the characters are skipped. Bytes that are no UTF-8 become U+FFFD.
    static Result<std::string> TryToDecodeStringFromBase64(std::string_view base64);
    static std::string SafeDecodeStringFromBase64(std::string_view base64, std::string missing);

    /// The padding "=" is none.
    static bool IsValidBase64Char(char c);
    /// For messages: where the first character stands that is no Base64; -1 when all are, 0 for an empty
    /// text.
    static int64_t GetInvalidBase64CharIndex(std::string_view value);
};

struct HashUtils {
    /// The CRC-32 of the text's 16-bit units, taken from the last to the first, each with its high byte
    /// first. Stored checksums depend on it.
    static uint32_t Crc32String(std::string_view text);
};

}  // namespace QL
