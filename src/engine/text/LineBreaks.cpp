/*
 * Sorts characters by what they mean for wrapping and decides whether a line may end between two
 * of them. CanBreakAfter goes through its cases in order: blanks and marked break places first,
 * then hyphens, then dashes, and last the scripts without spaces.
 */
#include "engine/text/LineBreaks.h"

#include <string_view>

#include "runtime/Text.h"

namespace Engine {
namespace {

constexpr std::u32string_view NeverFirst =
    U"、。，．・：；！？）］｝」』】〉》〕…ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ,.:;!?)]}%»”’";
constexpr std::u32string_view NeverLast = U"（［｛「『【〈《〔([{«“‘";

constexpr char32_t ZeroWidthSpace = 0x200B;

constexpr bool IsBetween(char32_t character, char32_t first, char32_t last) {
    return character >= first && character <= last;
}

bool IsIdeograph(char32_t character) {
    return IsBetween(character, 0x2E80, 0x9FFF) || IsBetween(character, 0xF900, 0xFAFF) ||
           IsBetween(character, 0xFF00, 0xFFEF) || IsBetween(character, 0x20000, 0x3FFFF);
}

}  // namespace

bool IsBreakingSpace(char32_t character) {
    return character == ' ' || character == '\t' || character == 0x3000 ||
           (IsBetween(character, 0x2000, 0x200A) && character != 0x2007);
}

bool IsInvisible(char32_t character) {
    // Control characters belong here, '\n' among them, so RowBreaker gives a new line neither a
    // picture nor a gap.
    return (character < ' ' && character != '\t') || character == SoftHyphen ||
           IsBetween(character, 0x200B, 0x200F) || IsBetween(character, 0x202A, 0x202E) ||
           IsBetween(character, 0x2060, 0x2064) || IsBetween(character, 0xFE00, 0xFE0F) ||
           character == 0xFEFF;
}

bool CanBreakAfter(char32_t before, char32_t last, char32_t next) {
    if (IsBreakingSpace(last) || last == SoftHyphen || last == ZeroWidthSpace) return true;
    // Both neighbours must be letters: "well-known" may break after its hyphen, while "-5" and
    // "A-4" stay whole.
    if (last == '-' || last == 0x2010) return Runtime::IsLetter(before) && Runtime::IsLetter(next);
    if (last == 0x2013 || last == 0x2014) return Runtime::IsLetter(next);
    return (IsIdeograph(last) || IsIdeograph(next)) && !IsBreakingSpace(next) &&
           NeverFirst.find(next) == std::u32string_view::npos &&
           NeverLast.find(last) == std::u32string_view::npos;
}

}  // namespace Engine
