/*
 * Converts text between UTF-8, UTF-16 and UTF-32, and cuts, compares and recases UTF-8 text. Work
 * on whole characters goes through Decode, which moves a byte position forward, and the Append
 * overloads write characters back. Malformed input becomes U+FFFD instead of an error, so these
 * functions have no failure result. Upper and lower case both come from the one table CaseRanges,
 * read in opposite directions. Split, Join and EscapeMarkup work on plain bytes, which suits UTF-8
 * because ASCII bytes do not occur inside longer characters.
 */
#include "runtime/Text.h"

#include <algorithm>

namespace Runtime {

namespace {

constexpr char32_t Replacement = 0xFFFD;

/// Reads the character at `position` and moves behind it.
char32_t Decode(std::string_view text, size_t& position) {
    // The position must be below the text's size. At least one byte is taken whatever it is, so
    // loops over Decode end.
    const auto first = static_cast<unsigned char>(text[position++]);
    if (first < 0x80) return first;
    // Stray following bytes, and lead bytes that could only start an overlong or too large
    // character.
    if (first < 0xC2 || first > 0xF4) return Replacement;
    const int following = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    // Keeps the payload of the lead byte: 5, 4 or 3 bits for 1, 2 or 3 following bytes.
    char32_t character = first & (0x3F >> following);
    for (int i = 0; i < following; ++i) {
        // The byte that breaks the sequence is not consumed, so a valid character right after a
        // cut one is still read.
        if (position == text.size() || (text[position] & 0xC0) != 0x80) return Replacement;
        character = character << 6 | (text[position++] & 0x3F);
    }
    // A character written with more bytes than it needs is refused, so each character has one
    // accepted spelling.
    const bool overlong = character < (following == 3 ? 0x10000u : following == 2 ? 0x800u : 0x80u);
    const bool surrogate = character >= 0xD800 && character < 0xE000;
    return overlong || surrogate || character > 0x10FFFF ? Replacement : character;
}

// Does not check the character: callers pass what Decode accepted or have replaced invalid values
// themselves.
void Append(std::string& text, char32_t character) {
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    const int following = character >= 0x10000 ? 3 : character >= 0x800 ? 2 : 1;
    // The shifted constant gives the lead mark in its low byte, and the cast drops the rest. For
    // 0x20AC with 2 following bytes, 0x1E0 | 0x2 is 0x1E2, stored as E2; then come 82 and AC.
    text += static_cast<char>((0x780 >> following) | character >> 6 * following);
    for (int i = following - 1; i >= 0; --i) text += static_cast<char>(0x80 | (character >> 6 * i & 0x3F));
}

void Append(std::u16string& text, char32_t character) {
    if (character < 0x10000) {
        text += static_cast<char16_t>(character);
        return;
    }
    // 0xD7C0 is 0xD800 less 0x10000 >> 10, which saves subtracting 0x10000 first. 0x1F600 gives
    // D83D and DE00.
    text += static_cast<char16_t>(0xD7C0 + (character >> 10));
    text += static_cast<char16_t>(0xDC00 | (character & 0x3FF));
}

// How many UTF-16 units the character takes.
size_t Units(char32_t character) {
    return character < 0x10000 ? 1 : 2;
}

/// Capitals and the distance to their small letters; 1 where both alternate. The dotted and the dotless i are
/// left out: they would turn into the letters of other languages.
struct CaseRange {
    char32_t First, Last;
    int Distance;
    bool HasCapital(char32_t character) const {
        // With distance 1 the capitals sit at even offsets from First: 0x0100 is one, 0x0101 is
        // its small letter.
        return character >= First && character <= Last && (Distance != 1 || (character - First) % 2 == 0);
    }
};
// The first fitting range wins, so order matters. Capital sigma 0x03A3 must meet the range with 32
// first to become 0x03C3; the entry after it serves only to turn 0x03C2 back into the capital.
constexpr CaseRange CaseRanges[] = {
    {U'A', U'Z', 32},     {0x00C0, 0x00D6, 32}, {0x00D8, 0x00DE, 32}, {0x0100, 0x012E, 1},
    {0x0132, 0x0136, 1},  {0x0139, 0x0147, 1},  {0x014A, 0x0176, 1},  {0x0178, 0x0178, -121},
    {0x0179, 0x017D, 1},  {0x01A0, 0x01A4, 1},  {0x01AF, 0x01AF, 1},  {0x01F8, 0x021E, 1},
    {0x0386, 0x0386, 38}, {0x0388, 0x038A, 37}, {0x038C, 0x038C, 64}, {0x038E, 0x038F, 63},
    {0x0391, 0x03A1, 32}, {0x03A3, 0x03AB, 32}, {0x03A3, 0x03A3, 31},  // the sigma at a word's end
    {0x0400, 0x040F, 80}, {0x0410, 0x042F, 32}, {0x0460, 0x0480, 1},  {0x048A, 0x04BE, 1},
    {0x04C0, 0x04C0, 15}, {0x04C1, 0x04CD, 1},  {0x04D0, 0x052E, 1},  {0x1E00, 0x1E94, 1},
    {0x1EA0, 0x1EFE, 1},
};

/// The letters of the languages that devices are set to.
constexpr char32_t LetterRanges[][2] = {
    {U'A', U'Z'},     {U'a', U'z'},       {0x00AA, 0x00AA}, {0x00B5, 0x00B5}, {0x00BA, 0x00BA},
    {0x00C0, 0x00D6}, {0x00D8, 0x00F6},   {0x00F8, 0x02AF}, {0x0370, 0x0373}, {0x0376, 0x0377},
    {0x037B, 0x037D}, {0x0386, 0x0386},   {0x0388, 0x03F5}, {0x03F7, 0x0481}, {0x048A, 0x0556},
    {0x0561, 0x0587}, {0x05D0, 0x05EA},   {0x0620, 0x064A}, {0x066E, 0x066F}, {0x0671, 0x06D3},
    {0x0904, 0x0939}, {0x0E01, 0x0E30},   {0x0E40, 0x0E46}, {0x10A0, 0x10FA}, {0x1100, 0x11FF},
    {0x1E00, 0x1FBC}, {0x3041, 0x3096},   {0x30A1, 0x30FA}, {0x3400, 0x4DBF}, {0x4E00, 0x9FFF},
    {0xAC00, 0xD7A3}, {0x20000, 0x323AF},
};

bool IsWhiteSpace(char32_t character) {
    return character == ' ' || (character >= '\t' && character <= '\r') || character == 0x85 ||
           character == 0xA0 || character == 0x1680 || (character >= 0x2000 && character <= 0x200A) ||
           character == 0x2028 || character == 0x2029 || character == 0x202F || character == 0x205F ||
           character == 0x3000;
}

template <class Target>
Target Convert(std::string_view text) {
    Target result;
    // Enough for both targets: a character takes no more UTF-16 or UTF-32 units than it has UTF-8
    // bytes.
    result.reserve(text.size());
    for (size_t i = 0; i < text.size();) {
        if constexpr (std::is_same_v<Target, std::u32string>)
            result += Decode(text, i);
        else
            Append(result, Decode(text, i));
    }
    return result;
}

// Malformed bytes come out as U+FFFD even where `map` changes nothing, so the result can be longer
// than the text.
std::string MapCharacters(std::string_view text, char32_t (*map)(char32_t)) {
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size();) Append(result, map(Decode(text, i)));
    return result;
}

}  // namespace

std::u16string ToUtf16(std::string_view text) {
    return Convert<std::u16string>(text);
}
std::u32string ToUtf32(std::string_view text) {
    return Convert<std::u32string>(text);
}

std::string ToUtf8(std::u16string_view text) {
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t character = text[i];
        if (character >= 0xD800 && character < 0xE000) {
            // At the end of the text the 0 fails the pair test, so a lone first half is replaced.
            const char32_t second = i + 1 < text.size() ? text[i + 1] : 0;
            const bool pair = character < 0xDC00 && second >= 0xDC00 && second < 0xE000;
            // D83D and DE00 give 0x10000 + (0x3D << 10 | 0x200), which is 0x1F600. After a half
            // without its partner, the next unit is looked at afresh.
            character = pair ? 0x10000 + ((character & 0x3FF) << 10 | (second & 0x3FF)) : Replacement;
            if (pair) ++i;
        }
        Append(result, character);
    }
    return result;
}

std::string ToUtf8(std::u32string_view text) {
    std::string result;
    result.reserve(text.size());
    for (const char32_t character : text) result += ToUtf8(character);
    return result;
}

std::string ToUtf8(char32_t character) {
    std::string result;
    // Halves of surrogate pairs and values above 0x10FFFF are no characters and have no UTF-8
    // form.
    const bool valid = character < 0xD800 || (character >= 0xE000 && character <= 0x10FFFF);
    Append(result, valid ? character : Replacement);
    return result;
}

// A malformed sequence counts as one unit, just as ToUtf16 would write it.
size_t Utf16Length(std::string_view text) {
    size_t length = 0;
    for (size_t i = 0; i < text.size();) length += Units(Decode(text, i));
    return length;
}

// `start` and `length` count UTF-16 units, but the cut is made on the original bytes. A character
// of two units that crosses either edge is left out whole: from an emoji followed by "b", start 0
// and length 1 give nothing, length 2 gives the emoji. A start past the end gives an empty string.
std::string Utf16Substring(std::string_view text, size_t start, size_t length) {
    size_t first = text.size(), last = text.size();
    size_t unit = 0;
    for (size_t i = 0; i < text.size();) {
        const size_t character = i;
        const size_t end = unit + Units(Decode(text, i));
        if (unit >= start && first == text.size()) first = character;
        // Subtracting, after the test that `unit` has reached `start`, avoids the overflow that
        // start + length could have with a very large length.
        if (unit >= start && end - start > length) {
            last = character;
            break;
        }
        unit = end;
    }
    return std::string(text.substr(first, last - first));
}

std::string ToUpper(std::string_view text) {
    // The parameter type of `map` picks the overload for single characters. Characters map one to
    // one, so the German sharp s stays as it is.
    return MapCharacters(text, ToUpper);
}
std::string ToLower(std::string_view text) {
    return MapCharacters(text, ToLower);
}

char32_t ToUpper(char32_t character) {
    for (const CaseRange& range : CaseRanges) {
        // Undoes the distance and asks whether a capital lies there. The arithmetic is unsigned,
        // so a small character wraps to a huge value that no range contains.
        if (range.HasCapital(character - range.Distance)) return character - range.Distance;
    }
    return character;
}

char32_t ToLower(char32_t character) {
    for (const CaseRange& range : CaseRanges) {
        if (range.HasCapital(character)) return character + range.Distance;
    }
    return character;
}

bool IsLetter(char32_t character) {
    for (const auto& [first, last] : LetterRanges) {
        if (character >= first && character <= last) return true;
    }
    return false;
}

bool EqualsIgnoreCase(std::string_view a, std::string_view b) {
    size_t i = 0, j = 0;
    while (i < a.size() && j < b.size()) {
        // Decode moves both positions. Capitals are compared because the two small sigmas share
        // one.
        if (ToUpper(Decode(a, i)) != ToUpper(Decode(b, j))) return false;
    }
    return i == a.size() && j == b.size();
}

bool ContainsIgnoreCase(std::string_view text, std::string_view part) {
    // An empty part is found in any text. The byte search cannot match from the middle of a
    // character, as following bytes differ from lead bytes.
    return ToUpper(text).find(ToUpper(part)) != std::string::npos;
}

// The result is a view into the caller's text and lives no longer than that. The whole text is
// decoded from the front, since blanks can take several bytes; for " a b " `first` ends at 1 and
// `last` at 4.
std::string_view Trim(std::string_view text) {
    size_t first = text.size(), last = 0;
    for (size_t i = 0; i < text.size();) {
        const size_t start = i;
        if (IsWhiteSpace(Decode(text, i))) continue;
        first = std::min(first, start);
        last = i;
    }
    return first < last ? text.substr(first, last - first) : std::string_view();
}

bool IsBlank(std::string_view text) {
    return Trim(text).empty();
}

std::vector<std::string> Split(std::string_view text, std::string_view separator, EmptyParts empty) {
    std::vector<std::string> parts;
    // The bound includes the text's size so that a separator at the end is followed by an empty
    // part: with Keep, "a," gives "a" and "", and an empty text gives one empty part.
    for (size_t start = 0; start <= text.size();) {
        const size_t end =
            separator.empty() ? text.size() : std::min(text.find(separator, start), text.size());
        if (end > start || empty == EmptyParts::Keep) parts.emplace_back(text.substr(start, end - start));
        // An empty separator yields the whole text as one part; the minimum step of 1 then ends
        // the loop.
        start = end + std::max<size_t>(separator.size(), 1);
    }
    return parts;
}

std::string Join(std::string_view separator, const std::vector<std::string>& parts) {
    std::string result;
    for (const std::string& part : parts) {
        // Compares addresses, not contents, so a later part equal to the first still gets its
        // separator.
        if (&part != &parts.front()) result += separator;
        result += part;
    }
    return result;
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to) {
    // Inserted text is not searched again, so `to` may contain `from`.
    return from.empty() ? std::string(text) : Join(to, Split(text, from));
}

std::string EscapeMarkup(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    // One pass over the input, so the "&" of an inserted entity is not escaped a second time.
    for (const char c : text) {
        switch (c) {
            case '&':
                result += "&amp;";
                break;
            case '<':
                result += "&lt;";
                break;
            case '>':
                result += "&gt;";
                break;
            case '"':
                result += "&quot;";
                break;
            case '\'':
                result += "&#39;";
                break;
            default:
                result += c;
        }
    }
    return result;
}

}  // namespace Runtime
