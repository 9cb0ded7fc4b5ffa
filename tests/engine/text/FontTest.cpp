/*
 * Checks how a font answers for characters it has and lacks, how an outline becomes a field of
 * distances, and how drawn letters fill an atlas. The first test uses the font shared by the test
 * program. The last one fills an atlas to the brim and therefore has a font and an atlas of its
 * own.
 */
#include "engine/text/Font.h"

#include <doctest/doctest.h>

#include <cmath>

#include "Fonts.h"
#include "engine/objects/Console.h"
#include "engine/text/DistanceField.h"

using namespace Engine;

TEST_CASE("a font tells what it has, and what it lacks") {
    Font& font = *TestFont();
    for (char32_t character : std::u32string(U"Aa0ßŁğЖё…∞×₽€")) CHECK(font.Has(character));
    CHECK(font.Get('A').Advance > font.Get('i').Advance);
    CHECK(font.Get(' ').Area.Width == 0);
    CHECK(font.Kerning(font.Get('T'), font.Get('o')) < 0);

    CHECK_FALSE(font.Has(U'漢'));
    CHECK(font.Get(U'漢').Area.Width > 0);
    // Characters the font lacks share one substitute glyph, so the two addresses are equal.
    CHECK(&font.Get(U'漢') == &font.Get(U'字'));

    CHECK(&font.For('a', false) == &font);
    CHECK(&font.For('a', true) == font.Bold.get());
    CHECK(&font.For(U'漢', true) == &font);

    CHECK_THROWS_AS(Font("no font", font.Atlas()), Runtime::FormatException);
}

TEST_CASE("a field holds the distance to the outline") {
    DistanceField field(20, 12, 4);
    const auto square = [&field](Vector2 low, Vector2 high) {
        const Vector2 corners[] = {low, {low.X, high.Y}, high, {high.X, low.Y}, low};
        for (int i = 0; i < 4; ++i) field.AddLine(corners[i], corners[i + 1]);
    };
    square({2, 1}, {18, 11});
    square({12, 3}, {8, 9});  // a hole: it runs the other way
    const auto pixels = field.Pixels();

    struct Case {
        int X, Y;  // from the lower left corner
        float Distance;
    };
    for (const Case& c : {Case{0, 6, -1.5f},
                          {1, 6, -0.5f},
                          {2, 6, 0.5f},
                          {5, 6, 2.5f},
                          {7, 6, 0.5f},
                          {8, 6, -0.5f},
                          {9, 5, -1.5f},
                          {12, 6, 0.5f},
                          {10, 1, 0.5f},
                          {1, 0, -std::hypot(0.5f, 0.5f)}}) {
        CAPTURE(c.X);
        // Distances hold for pixel centres, and rows run from the top: {5, 6} is the point (5.5,
        // 6.5) in row 11 - 6 = 5. It lies 2.5 from the hole's edge at x = 8, which gives a byte of
        // about 127.5 + 127.5 * 2.5 / 4 = 207.
        CHECK(std::abs(pixels[(11 - c.Y) * 20 + c.X] - (127.5f + 127.5f * c.Distance / 4)) <= 1);
    }
}

TEST_CASE("letters are drawn once, until the atlas is full") {
    const auto atlas = std::make_shared<GlyphAtlas>();
    Font font(FontFile("Bold"), atlas);
    const Glyph& letter = font.Get('a');
    CHECK(letter.Area.Width > 0);
    CHECK(&font.Get('a') == &letter);

    const std::vector<uint8_t> block(512 * 512);
    while (atlas->Add(512, 512, block.data())) {
    }
    // Recording starts once the atlas is full, so the one line comes from W, which is asked for
    // twice but reported once.
    const ConsoleRecorder console;
    CHECK(font.Get('W').Area.Width == 0);
    CHECK(font.Get('W').Advance > letter.Advance);
    CHECK(console.Lines.size() == 1);
}
