/*
 * Checks how markup turns into formatted characters. A table pairs sources with the compact
 * description that Describe writes, and the subcases cover plain text, sprite lookup and source
 * positions. Doctest runs the test case anew for each subcase, so the table is checked again each
 * time and a style changed in one subcase does not reach the next.
 */
#include "engine/text/Markup.h"

#include <doctest/doctest.h>

#include "Fonts.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

using namespace Engine;

namespace {

struct NoSprites : InlineSprites {
    std::shared_ptr<Sprite> Find(std::string_view asset, std::string_view name) const override {
        Asked += std::string(asset) + "/" + std::string(name) + " ";
        return nullptr;
    }
    // Mutable, because Find is const and still has to record what it was asked for.
    mutable std::string Asked;
};

/// The characters, with a note in braces wherever the format changes: "a{b}c{}d".
std::string Describe(const std::vector<FormattedCharacter>& characters) {
    std::string text;
    // Starts empty, so text that begins without a format gets no leading braces.
    std::string last;
    for (const FormattedCharacter& character : characters) {
        const CharacterFormat& format = character.Format;
        std::string note;
        // The fixed order of letters makes a note independent of the order of the tags: bold and
        // italic read bi either way.
        for (auto [style, letter] : {std::pair{FontStyle::Bold, 'b'},
                                     {FontStyle::Italic, 'i'},
                                     {FontStyle::Underline, 'u'},
                                     {FontStyle::Strikethrough, 's'}}) {
            if (format.Style & style) note += letter;
        }
        // A negative FixedSize stands for no fixed size, and a SizeShare of 1 for no scaling.
        if (format.FixedSize >= 0) note += Runtime::Format("{0}px", format.FixedSize);
        if (format.SizeShare != 1) note += Runtime::Format("{0}%", format.SizeShare * 100);
        if (!(format.Color == Color::White())) note += format.Color.ToString();
        if (format.IsUnbroken) note += "-";
        if (note != last) text += "{" + note + "}";
        last = note;
        text += character.Sprite ? "[" + character.Sprite->Name + "]" : Runtime::ToUtf8(character.Code);
    }
    return text;
}

}  // namespace

TEST_CASE("markup") {
    struct Case {
        const char* Source;
        std::string Expected;
    };
    const Case cases[] = {
        {"a<b>c</b>d", "a{b}c{}d"},
        {"a<b>c<i>d", "a{b}c{bi}d"},                 // never closed
        {"<b>a<i>b</b>c</i>d", "{b}a{bi}b{i}c{}d"},  // crossing
        {"<b><b>a</b>b</b>c", "{b}ab{}c"},           // nested
        {"a</b>b</size>c", "abc"},                   // closed but never opened
        {"<size=120>a<size=50%>b</size>c", "{120px}a{50%}b{120px}c"},
        {"<color=#FF0000>a</color><color=\"blue\">b", "{#FF0000FF}a{#0000FFFF}b"},
        {"<#FF000080>a</color>b", "{#FF000080}a{}b"},
        {"<color=red>a<alpha=#80>b</color>c", "{#FF0000FF}a{#FF000080}b{}c"},
        {"<u>a</u><s>b</s><nobr>c d</nobr>", "{u}a{s}b{-}c d"},
        {"<UPPERCASE>ёa</uppercase>b", "ЁAb"},
        {"a<br>b\r\nc", "a\nb\nc"},
        {"<noparse><b>a</b></noparse><b>b", "<b>a</b>{b}b"},
        {"1 < 2 > 1 <3 <> <wow> <size=big> <color=#12> <", "1 < 2 > 1 <3 <> <wow> <size=big> <color=#12> <"},
        {"a<<b>b", "a<{b}b"},
        {"5<sprite=\"icons\"  name=\"star\">!", "5[star]!"},
    };
    // No sprites are set on this style, yet the sprite case expects a character that carries a
    // sprite named star.
    TextStyle style;
    for (const Case& c : cases) {
        CAPTURE(c.Source);
        CHECK(Describe(ReadMarkup(c.Source, style)) == c.Expected);
    }

    SUBCASE("is text when the style says so") {
        style.RichText = false;
        CHECK(Describe(ReadMarkup("<b>a", style)) == "<b>a");
    }
    SUBCASE("asks the style's sprites for pictures") {
        const auto sprites = std::make_shared<NoSprites>();
        style.Sprites = sprites;
        // A tag with a single name uses it for both asset and picture, hence coin/coin.
        ReadMarkup("<sprite=\"icons\" name=\"star\"><sprite=coin>", style);
        CHECK(sprites->Asked == "icons/star coin/coin ");
    }
    SUBCASE("positions count 16-bit units of the source") {
        const auto characters = ReadMarkup("😀a<b>é<br>😀z", style);
        std::vector<int> indexes;
        for (const auto& character : characters) indexes.push_back(character.Index);
        // The emoji takes two units, so a is at 2; the bold tag fills 3 to 5 and é stands at 6.
        // The line break has the position of its tag, 7, and the next emoji follows four units
        // later at 11.
        CHECK(indexes == std::vector{0, 2, 6, 7, 11, 13});
    }
}
