/*
 * Encodes and decodes Base64 through one alphabet and its inverse table, and computes a CRC-32
 * through a table of 256 entries; the tables are built at compile time. Malformed Base64 throws
 * inside a local function, and the public methods turn that into a failed result or a default.
 */
#include "ql/docs/EncodingUtils.h"

#include <algorithm>
#include <array>

#include "runtime/Text.h"

namespace QL {

namespace {

constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
// One past the highest digit, 63, so it can mark the bytes outside the alphabet.
constexpr uint8_t NoDigit = 64;

constexpr std::array<uint8_t, 256> Digits = [] {
    std::array<uint8_t, 256> digits;
    digits.fill(NoDigit);
    for (size_t i = 0; i < Alphabet.size(); ++i)
        digits[static_cast<unsigned char>(Alphabet[i])] = static_cast<uint8_t>(i);
    return digits;
}();

constexpr std::array<uint32_t, 256> CrcTable = [] {
    std::array<uint32_t, 256> table{};
    for (uint32_t i = 0; i < table.size(); ++i) {
        uint32_t entry = i;
        // Eight shift steps, lowest bit first, so that the checksum can later take a whole byte
        // with one lookup.
        for (int bit = 0; bit < 8; ++bit) entry = entry >> 1 ^ (entry & 1 ? 0xEDB88320 : 0);
        table[i] = entry;
    }
    return table;
}();

std::string DecodeBase64(std::string_view base64) {
    std::string bytes;
    bytes.reserve(base64.size() / 4 * 3);
    uint32_t group = 0;
    int digits = 0, padding = 0;
    for (const char c : base64) {
        if (c == ' ' || c == '\t' || c == '\r' || c == '\n') continue;
        const uint8_t digit = Digits[static_cast<unsigned char>(c)];
        if (c == '=') {
            ++padding;
        } else if (digit == NoDigit || padding > 0) {
            throw Runtime::FormatException("The text is not Base64");
        }
        group = group << 6 | (c == '=' ? 0 : digit);
        if (++digits % 4 != 0) continue;
        // Four digits make 24 bits, sent out as three bytes, less one for each "=". "QUI=" gives
        // 0x414200 with padding 1, so the shifts 16 and 8 emit "AB". Bits of earlier groups stay
        // higher up and fall away in the cast.
        for (int shift = 16; shift >= 8 * padding; shift -= 8) bytes += static_cast<char>(group >> shift);
    }
    if (digits % 4 != 0 || padding > 2) throw Runtime::FormatException("The Base64 text is incomplete");
    return bytes;
}

}  // namespace

std::string EncodingUtils::StringToBase64(std::string_view text) {
    std::string base64;
    base64.reserve((text.size() + 2) / 3 * 4);
    for (size_t i = 0; i < text.size(); i += 3) {
        const auto byte = [&](size_t index) {
            return index < text.size() ? static_cast<unsigned char>(text[index]) : 0u;
        };
        const uint32_t group = byte(i) << 16 | byte(i + 1) << 8 | byte(i + 2);
        for (const int shift : {18, 12, 6, 0}) base64 += Alphabet[group >> shift & 63];
    }
    // Bytes past the end went in as zeros, and the digits made of them alone are overwritten: "A"
    // gives "QQAA", then "QQ==".
    const size_t padding = (3 - text.size() % 3) % 3;
    return base64.replace(base64.size() - padding, padding, padding, '=');
}

Result<std::string> EncodingUtils::TryToDecodeStringFromBase64(std::string_view base64) {
    try {
        // The round trip through UTF-16 is what replaces malformed bytes.
        return Runtime::ToUtf8(Runtime::ToUtf16(DecodeBase64(base64)));
    } catch (const Runtime::FormatException&) {
        return Runtime::ExceptionPtr::Current();
    }
}

std::string EncodingUtils::SafeDecodeStringFromBase64(std::string_view base64, std::string missing) {
    return TryToDecodeStringFromBase64(base64).ValueOrDefault(std::move(missing));
}

bool EncodingUtils::IsValidBase64Char(char c) {
    return Digits[static_cast<unsigned char>(c)] != NoDigit;
}

int64_t EncodingUtils::GetInvalidBase64CharIndex(std::string_view value) {
    // At most two "=" are taken off, so a third counts as invalid, as do blanks, which decoding
    // skips.
    for (int i = 0; i < 2 && value.ends_with('='); ++i) value.remove_suffix(1);
    if (value.empty()) return 0;
    const auto invalid = std::ranges::find_if_not(value, IsValidBase64Char);
    return invalid == value.end() ? -1 : invalid - value.begin();
}

uint32_t HashUtils::Crc32String(std::string_view text) {
    const std::u16string units = Runtime::ToUtf16(text);
    uint32_t crc = 0xFFFFFFFF;
    const auto add = [&](uint32_t byte) { crc = CrcTable[(byte ^ crc) & 0xFF] ^ crc >> 8; };
    // The test comes before the decrement, so the unsigned index stops after 0. An empty text
    // gives the checksum 0.
    for (size_t i = units.size(); i-- > 0;) {
        add(units[i] >> 8);
        add(units[i] & 0xFF);
    }
    return crc ^ 0xFFFFFFFF;
}

}  // namespace QL
