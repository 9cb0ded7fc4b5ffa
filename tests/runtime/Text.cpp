/*
 * Checks conversion between UTF-8 and wider units, cutting by 16-bit positions, letter case, and
 * the splitting, joining and escaping of texts. Strings are held as UTF-8, while positions and
 * lengths for cutting count UTF-16 units.
 */
#include "runtime/Text.h"

#include <doctest/doctest.h>

using namespace Runtime;

TEST_CASE("text goes through 16-bit units and back; broken bytes become the replacement character") {
    const std::string mixed = "aя€😀";
    CHECK(ToUtf16(mixed) == u"aя€😀");
    CHECK(ToUtf32(mixed) == U"aя€😀");
    CHECK(ToUtf8(ToUtf16(mixed)) == mixed);
    CHECK(ToUtf8(ToUtf32(mixed)) == mixed);

    const std::string_view broken[] = {
        "\xFF", "\xC3", "\xE0\x80\xAF", "\xE2\x82", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\x80",
    };
    // The added "x" shows that a broken sequence becomes exactly one replacement character and
    // does not swallow the sound letter after it.
    for (const std::string_view bytes : broken) CHECK(ToUtf16(std::string(bytes) + "x") == u"\uFFFDx");
    CHECK(ToUtf8(std::u16string{0xD83D, u'x', 0xDE00}) == "\uFFFDx\uFFFD");
}

TEST_CASE("16-bit positions never cut a pair") {
    const std::string text = "ю😀b";
    CHECK(Utf16Length(text) == 4);
    // The units are ю at 0, the pair at 1 and 2, and b at 3. A pair that a cut would split is left
    // out whole: two units from 0 give just "ю". A start past the end gives an empty text.
    struct {
        size_t Start, Length;
        const char* Expected;
    } const cases[] = {
        {0, 4, "ю😀b"}, {0, 3, "ю😀"}, {0, 2, "ю"}, {2, 2, "b"},
        {1, 1, ""},     {3, 9, "b"},   {9, 1, ""},  {1, std::string::npos, "😀b"},
    };
    for (const auto& [start, length, expected] : cases) {
        CAPTURE(start);
        CAPTURE(length);
        CHECK(Utf16Substring(text, start, length) == expected);
    }
}

TEST_CASE("letter case does not depend on the language and keeps the number of characters") {
    const std::pair<const char*, const char*> pairs[] = {
        {"the quick brown fox i", "THE QUICK BROWN FOX I"}, {"àéîõüþÿ÷×", "ÀÉÎÕÜÞŸ÷×"},
        {"ąćęłńśźžőűğşțơưạ", "ĄĆĘŁŃŚŹŽŐŰĞŞȚƠƯẠ"},           {"άέήίόύώαβω", "ΆΈΉΊΌΎΏΑΒΩ"},
        {"абвгдеёжщэюяіїєґўқ", "АБВГДЕЁЖЩЭЮЯІЇЄҐЎҚ"},
    };
    for (const auto& [small, capital] : pairs) {
        CHECK(ToUpper(small) == capital);
        CHECK(ToLower(capital) == small);
    }
    // The usual capital of ß is two letters, which would change the number of characters, so it
    // stays.
    CHECK(ToUpper("straße ı") == "STRAßE ı");
    CHECK(ToLower("İ") == "İ");
    CHECK(ToUpper("ς") == "Σ");
    CHECK(EqualsIgnoreCase("Привет", "пРИВЕТ"));
    CHECK_FALSE(EqualsIgnoreCase("abc", "abcd"));
    CHECK(ContainsIgnoreCase("Starter_Pack", "r_pa"));
    // The loop also visits the literal's closing zero, which is no letter.
    for (const char32_t letter : U"aZéЯωあ語ا") CHECK(IsLetter(letter) == (letter != 0));
    for (const char32_t other : U"1 -_×÷’—№") CHECK_FALSE(IsLetter(other));
}

TEST_CASE("texts are cut, joined and escaped") {
    using Parts = std::vector<std::string>;
    CHECK(Trim(" \t\u00A0я я\u3000\r\n") == "я я");
    CHECK(IsBlank(" \n"));
    // The separator is matched whole, so the first of the two commas stays with "b".
    CHECK(Split("a, b,, ", ", ") == Parts{"a", "b,", ""});
    CHECK(Split(",a,,b,", ",", EmptyParts::Skip) == Parts{"a", "b"});
    CHECK(Split("", ",") == Parts{""});
    CHECK(Join("-", {"", "a", "b"}) == "-a-b");
    // Replaced text is not searched again; otherwise the new X's would be replaced without end.
    CHECK(ReplaceAll("aXXbX", "X", "XX") == "aXXXXbXX");
    CHECK(EscapeMarkup("<a b=\"1\">Tom & 'Jo'") == "&lt;a b=&quot;1&quot;&gt;Tom &amp; &#39;Jo&#39;");
}
