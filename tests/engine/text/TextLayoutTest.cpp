/*
 * Checks how text is broken into lines, cut, sized, aligned, spaced and revealed. Expectations are
 * strings from Shown, which marks where lines start, or numbers from Measure and Ink. Where a
 * width matters to a break, it is often measured from a sample text in the same style, so that the
 * result does not hang on the font's exact metrics. Y grows upwards, so the top of an area is its
 * YMax.
 */
#include "engine/text/TextLayout.h"

#include <doctest/doctest.h>

#include "Fonts.h"
#include "engine/text/Font.h"
#include "runtime/Text.h"

using namespace Engine;

namespace {

// Centred on the origin, and wide enough that the short samples do not wrap.
constexpr Rect Wide{-5000, -5000, 10000, 10000};

/// What is seen, with "|" between lines.
std::string Shown(const TextLayout& layout) {
    std::string text;
    for (const TextCharacter& character : layout.Characters) {
        // A line's first character gets the bar even when it is not shown itself: with two line
        // breaks between a and b, the second break opens a line of its own, which gives a||b.
        if (character.Line > 0 &&
            &character == &layout.Characters[layout.Lines[character.Line].FirstCharacter])
            text += '|';
        // Spaces are written whether visible or not, so they also appear in text hidden by a
        // limit.
        if (character.IsVisible || character.Code == ' ' || character.Code == 0xA0)
            text += Runtime::ToUtf8(character.Code);
    }
    return text;
}

float WidthOf(const std::string& text, const TextStyle& style) {
    return TextLayout::Measure(text, style).X;
}

/// The left and lower, right and upper ends of all that is drawn, without the room for outlines.
Rect Ink(const TextLayout& layout) {
    // The limits start reversed so that the first vertex sets them; a layout without glyphs would
    // give a box of negative size.
    Vector2 low{1e9f, 1e9f};
    Vector2 high{-1e9f, -1e9f};
    for (const Vertex& vertex : layout.Glyphs.Vertices) {
        low = {std::min(low.X, vertex.Position.X), std::min(low.Y, vertex.Position.Y)};
        high = {std::max(high.X, vertex.Position.X), std::max(high.Y, vertex.Position.Y)};
    }
    // Glyph quads reach beyond the letter by Spread atlas pixels, scaled here from FontPixels to
    // the size of the text and taken off on both sides.
    const float spread = layout.FontSize * GlyphAtlas::Spread / GlyphAtlas::FontPixels;
    return {low.X + spread, low.Y + spread, high.X - low.X - 2 * spread, high.Y - low.Y - 2 * spread};
}

}  // namespace

TEST_CASE("lines wrap") {
    struct Case {
        const char* Text;
        const char* Width;  // as wide as this text
        std::string Expected;
    };
    // A space at a break stays on the upper line but does not count in its width. A word too long
    // for a line moves to a new one before it is cut, as bcdefgh does. A hyphen with a digit after
    // it allows no break, and a soft hyphen shows only where the line ends.
    const Case cases[] = {
        {"one two three", "one two", "one two |three"},
        {"one two three", "one tw", "one |two |three"},
        {"one   two", "two", "one   |two"},
        {"one two", "one t", "one |two"},
        {"abcdefgh", "abcd", "abcd|efgh"},
        {"a bcdefgh", "bcdef", "a |bcdef|gh"},
        {"well-known", "well-kn", "well-|known"},
        {"at -5 or 1-2", "at -", "at |-5 |or |1-2"},
        {"extra\u00ADordinary", "extra-ord", "extra-|ordinary"},
        {"extra\u00ADordinary", "extraordinary", "extraordinary"},
        {"10\u00A0000 coins", "10 000", "10\u00A0000 |coins"},
        {"<nobr>one two</nobr> three", "one two", "one two |three"},
        {"ab\u200Bcd", "abc", "ab|cd"},
        {"a\n\nb", "a", "a||b"},
        {"漢字、漢字", "漢字", "漢|字、|漢字"},  // no line starts with a comma
    };
    const TextStyle style = TestStyle();
    for (const Case& c : cases) {
        CAPTURE(c.Text);
        const TextLayout layout(c.Text, style, {0, 0, WidthOf(c.Width, style) + 1, 1000});
        CHECK(Shown(layout) == c.Expected);
        for (const TextLine& line : layout.Lines) CHECK(line.Width <= WidthOf(c.Width, style) + 1);
    }
}

TEST_CASE("centered lines are about equally long") {
    TextStyle style = TestStyle();
    style.Horizontal = HorizontalAlignment::Center;
    const Rect area{0, 0, WidthOf("one one one", style) + 1, 1000};
    // Filling the first line would leave three words and one; two and two are closer in length.
    CHECK(Shown(TextLayout("one one one one", style, area)) == "one one |one one");
    // Evening out works between words and does not tear the long one.
    CHECK(Shown(TextLayout("oneoneone a", style, {0, 0, WidthOf("oneoneone", style) + 1, 1000})) ==
          "oneoneone |a");
    CHECK(Shown(TextLayout("one one one\na", style, area)) == "one one one|a");
    CHECK(Shown(TextLayout("a\na", style, area)) == "a|a");
}

TEST_CASE("what does not fit is shown, cut or ends in an ellipsis") {
    struct Case {
        TextOverflow Overflow;
        bool Wraps;
        std::string Expected;
    };
    // The ellipsis takes its room from the text: without it one two t would fit, but t, the space
    // and o give way.
    const Case cases[] = {
        {TextOverflow::Overflow, true, "one two |three |four"},
        {TextOverflow::Truncate, true, "one two |three"},
        {TextOverflow::Ellipsis, true, "one two |three…"},
        {TextOverflow::Overflow, false, "one two three four"},
        {TextOverflow::Truncate, false, "one two t"},
        {TextOverflow::Ellipsis, false, "one tw…"},
    };
    TextStyle style = TestStyle();
    style.Margins = {.Left = 7, .Top = 5};
    // The margins have to be part of the measured size, otherwise the area would be 7 units short
    // and the t would be cut. The second line gives the wrapped cases the height of two lines.
    const Vector2 room = TextLayout::Measure("one two t\nx", style);
    for (const Case& c : cases) {
        CAPTURE(c.Expected);
        style.Overflow = c.Overflow;
        style.WordWrapping = c.Wraps;
        const TextLayout layout("one two three four", style, {0, 0, room.X, room.Y});
        CHECK(Shown(layout) == c.Expected);
        CHECK(layout.IsOverflowing);
    }
    style.Overflow = TextOverflow::Ellipsis;
    CHECK(Shown(TextLayout("one", style, {0, 0, room.X, 1})) == "one");  // a low area still shows a line
    CHECK_FALSE(TextLayout("one two", style, {0, 0, room.X, room.Y}).IsOverflowing);
}

TEST_CASE("the size fits the area") {
    TextStyle style = TestStyle(50);
    style.AutoSize = true;
    style.MinFontSize = 10;
    style.MaxFontSize = 80;
    const auto sizeIn = [&](const char* text, float width, float height) {
        return TextLayout(text, style, {0, 0, width, height}).FontSize;
    };
    CHECK(sizeIn("Play", 1000, 1000) == 80);
    CHECK(sizeIn("Play", 1, 1) == 10);

    // Words shrink before they are torn apart; a second line is welcome.
    const float size = sizeIn("Wonderful day", 150, 1000);
    const TextLayout layout("Wonderful day", style, {0, 0, 150, 1000});
    CHECK(Shown(layout) == "Wonderful |day");
    // The longest word fills the width. The tolerance of 0.02 is relative and amounts to about 3
    // units.
    CHECK(layout.Size.X == doctest::Approx(150).epsilon(0.02));
    style.WordWrapping = false;
    CHECK(sizeIn("Wonderful day", 150, 1000) < size * 0.8f);
    CHECK(TextLayout("Wonderful day", style, {0, 0, 150, 20}).Size.Y <= 20.01f);
}

TEST_CASE("text stands where its alignment says") {
    const Rect area{100, 200, 600, 300};
    TextStyle style = TestStyle(100);
    const auto ink = [&](HorizontalAlignment horizontal, VerticalAlignment vertical,
                         const char* text = "HH") {
        style.Horizontal = horizontal;
        style.Vertical = vertical;
        return Ink(TextLayout(text, style, area));
    };
    using enum HorizontalAlignment;
    const float bearing = ink(Left, VerticalAlignment::Top).XMin() - area.XMin();
    CHECK(bearing > 0);
    CHECK(bearing < 20);
    CHECK(area.XMax() - ink(Right, VerticalAlignment::Top).XMax() == doctest::Approx(bearing).epsilon(0.5));
    CHECK(ink(Center, VerticalAlignment::Top).Center().X == doctest::Approx(area.Center().X).epsilon(0.01));

    // Descent counts as positive, so the sum is the height of one line.
    const float line = 100 * (style.Font->Ascent() + style.Font->Descent());
    // H stands on the baseline, so the lower end of its ink is the baseline: 500 - 100 * Ascent at
    // the top. Bottom alignment lowers it by what the line leaves free of the 300 units, middle
    // alignment by half of that.
    const float top = ink(Left, VerticalAlignment::Top).YMin();
    CHECK(top == doctest::Approx(area.YMax() - 100 * style.Font->Ascent()).epsilon(0.01));
    CHECK(ink(Left, VerticalAlignment::Bottom).YMin() ==
          doctest::Approx(top - area.Height + line).epsilon(0.01));
    CHECK(ink(Left, VerticalAlignment::Middle).YMin() ==
          doctest::Approx(top - (area.Height - line) / 2).epsilon(0.01));
    CHECK(ink(Left, VerticalAlignment::Baseline).YMin() == doctest::Approx(area.Center().Y).epsilon(0.01));
    CHECK(ink(Left, VerticalAlignment::Capitals).Center().Y ==
          doctest::Approx(area.Center().Y).epsilon(0.01));
    CHECK(ink(Left, VerticalAlignment::Capitals, "H\nH").Center().Y ==
          doctest::Approx(area.Center().Y).epsilon(0.01));

    style.Horizontal = Justified;
    const TextLayout justified("H H H H H H H H H H", style, area);
    REQUIRE(justified.Lines.size() == 2);
    // The character just before the second line is the space at the break, so the last H of the
    // first line stands two before.
    const TextCharacter& last = justified.Characters[justified.Lines[1].FirstCharacter - 2];
    CHECK(last.Right == doctest::Approx(area.XMax()));
    CHECK(justified.Lines[1].Width < area.Width - 100);
}

TEST_CASE("spacings are hundredths of the font size") {
    TextStyle style = TestStyle(50);
    const Vector2 plain = TextLayout::Measure("a b\nc", style);
    struct Case {
        float TextStyle::* Spacing;
        Vector2 Growth;
    };
    // 10 hundredths of 50 are 5 units. The three characters of the longer line have two gaps,
    // which makes 10; there is one space and one line break, which make 5 each.
    for (const Case& c : {Case{&TextStyle::CharacterSpacing, {10, 0}},
                          {&TextStyle::WordSpacing, {5, 0}},
                          {&TextStyle::LineSpacing, {0, 5}},
                          {&TextStyle::ParagraphSpacing, {0, 5}}}) {
        TextStyle spaced = style;
        spaced.*c.Spacing = 10;
        const Vector2 growth = TextLayout::Measure("a b\nc", spaced) - plain;
        CHECK(growth.X == doctest::Approx(c.Growth.X));
        CHECK(growth.Y == doctest::Approx(c.Growth.Y));
    }
}

TEST_CASE("a text can be shown bit by bit") {
    TextStyle style = TestStyle();
    const float end = TextLayout("one two\nthree", style, Wide).Characters.back().Right;
    struct Case {
        int TextStyle::* Limit;
        int Value;
        std::string Expected;
    };
    // Hidden characters keep their places: the bar still marks the second line, and the space in
    // the last case comes from Shown, not from a visible word.
    for (const Case& c : {Case{&TextStyle::MaxVisibleCharacters, 5, "one t|"},
                          {&TextStyle::MaxVisibleWords, 2, "one two|"},
                          {&TextStyle::MaxVisibleLines, 1, "one two|"},
                          {&TextStyle::MaxVisibleWords, 0, " |"}}) {
        TextStyle limited = style;
        limited.*c.Limit = c.Value;
        const TextLayout layout("one two\nthree", limited, Wide);
        CHECK(Shown(layout) == c.Expected);
        // The end stays where it is without a limit, so text does not shift as it appears.
        CHECK(layout.Characters.back().Right == end);
    }
}

TEST_CASE("every visible character has four corners that can be moved") {
    TextStyle style = TestStyle();
    style.Color.A = 0.5f;
    TextLayout layout("a <b>b</b><u> </u><sprite=\"x\" name=\"y\"><u>cd</u>", style, Wide);
    int corners = 0;
    float right = -1e9f;
    for (const TextCharacter& character : layout.Characters) {
        if (!character.IsVisible) continue;
        // The corners start at the lower left, go up and then right. Writing to them changes the
        // layout itself, which the checks after the loop rely on.
        const auto quad = layout.Corners(character);
        CHECK(quad[0].Position.X == quad[1].Position.X);
        CHECK(quad[1].Position.Y == quad[2].Position.Y);
        CHECK(quad[0].Position.Y < quad[1].Position.Y);
        CHECK(quad[0].Position.X > right);
        // Alpha lies in the top byte: 0.5 * 255 = 127.5, rounded to 128.
        CHECK((quad[0].Color >> 24) == 128);
        right = quad[0].Position.X;
        for (Vertex& corner : quad) corner.Position = {};
        corners += 4;
    }
    CHECK(corners == 5 * 4);
    CHECK(layout.Sprites.at(0).Corners[3].Position == Vector2{});
    CHECK(layout.Glyphs.Vertices.size() == 4 * 4 + 3 * 4);  // and one line below the last two
    CHECK(layout.Glyphs.Vertices[0].Position == Vector2{});
}

TEST_CASE("extreme texts") {
    const TextStyle style = TestStyle();
    const TextLayout empty("", style, Wide);
    CHECK(empty.Lines.size() == 1);
    CHECK(empty.Size.Y > 0);
    CHECK(TextLayout("a\n", style, Wide).Lines.size() == 2);
    CHECK(WidthOf("a\tb", style) > WidthOf("a  b", style));
    // Even without any width a line takes one letter, so breaking comes to an end.
    CHECK(Shown(TextLayout("abc", style, {0, 0, 0, 0})) == "a|b|c");
    CHECK(TextLayout("abc", TextStyle{}, Wide).Characters.empty());

    TextStyle colorful = style;
    colorful.Gradient.emplace();
    CHECK(Shown(TextLayout("a<size=0>b</size>c", colorful, Wide)) == "ac");

    const TextLayout endless(std::string(20000, 'a'), style, Wide);
    // 20000 letters would need 80000 vertices; drawing stops at 65536, after 16384 letters, and
    // the rest stay in Characters unseen.
    CHECK(endless.Glyphs.Vertices.size() == 0x10000);
    CHECK(endless.Characters.size() == 20000);
    CHECK_FALSE(endless.Characters.back().IsVisible);
}
