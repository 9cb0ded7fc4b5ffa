#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

/// Text is UTF-8 in std::string. Where a rule counts characters, it counts 16-bit units, as saved files and
/// other programs do; the operations named Utf16 serve those places. Letter case never depends on the
/// device's language.
namespace Runtime {

/// Bytes that are no UTF-8, and halves of surrogate pairs, become U+FFFD.
std::u16string ToUtf16(std::string_view text);
std::u32string ToUtf32(std::string_view text);
std::string ToUtf8(std::u16string_view text);
std::string ToUtf8(std::u32string_view text);
std::string ToUtf8(char32_t character);

size_t Utf16Length(std::string_view text);
/// The text of `length` 16-bit units from `start` on, both cut to the text's bounds; never half a pair.
std::string Utf16Substring(std::string_view text, size_t start, size_t length = std::string::npos);

/// Simple case mapping of Latin, Greek and Cyrillic letters: the number of characters stays.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
char32_t ToUpper(char32_t character);
char32_t ToLower(char32_t character);
bool IsLetter(char32_t character);
bool EqualsIgnoreCase(std::string_view a, std::string_view b);
bool ContainsIgnoreCase(std::string_view text, std::string_view part);

/// Without the white space at both ends.
std::string_view Trim(std::string_view text);
bool IsBlank(std::string_view text);

enum class EmptyParts { Keep, Skip };
std::vector<std::string> Split(std::string_view text, std::string_view separator,
                               EmptyParts empty = EmptyParts::Keep);
std::string Join(std::string_view separator, const std::vector<std::string>& parts);
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);

/// Text as XML and HTML need it inside an attribute or element.
std::string EscapeMarkup(std::string_view text);

}  // namespace Runtime
