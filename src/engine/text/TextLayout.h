#pragma once

#include <array>
#include <limits>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/graphics/Mesh.h"
#include "engine/math/Rect.h"
#include "engine/text/TextStyle.h"

namespace Engine {

struct TextCharacter {
    char32_t Code = 0;
    /// Where it stands in the source text, markup included, in 16-bit units.
    int Index = 0;
    int Line = 0;
    /// False for spaces and for what lies beyond the style's visible characters.
    bool IsVisible = false;
    /// Its place in Sprites when it is a picture, else -1.
    int Sprite = -1;
    /// The first of its four vertices in Glyphs when it is a visible letter.
    int FirstVertex = -1;
    /// Where the pen stood before and after it.
    float Left = 0;
    float Right = 0;
    float FontSize = 0;
};

struct TextLine {
    int FirstCharacter = 0;
    int CharacterCount = 0;
    float BaseLine = 0;
    float Ascent = 0;
    float Descent = 0;
    float Left = 0;
    /// Without the spaces at its end.
    float Width = 0;
};

struct InlineSprite {
    std::shared_ptr<Engine::Sprite> Sprite;
    /// In the order of Mesh::AddQuad, with the sprite's texture coordinates.
    std::array<Vertex, 4> Corners;
};

/// A text set in lines: where each character stands, and what to draw. Positions are in the space of the area
/// that it was made for. Whoever shows the text may move its vertices afterwards, to bend it or to let
/// letters jump; making the layout anew undoes that. Glyphs are drawn with the atlas of the style's font,
/// then each visible sprite with its own texture.
class TextLayout {
public:
    TextLayout() = default;
    TextLayout(std::string_view text, const TextStyle& style, const Rect& area);

    /// The size of a text that has all the width it wants, or at most `width`, margins included. A text with
    /// automatic size is measured at its largest.
    static Vector2 Measure(std::string_view text, const TextStyle& style,
                           float width = std::numeric_limits<float>::infinity());

    /// The corners of a visible character, letter or picture, in the order lower left, upper left, upper
    /// right, lower right.
    std::span<Vertex, 4> Corners(const TextCharacter& character);

    std::vector<TextCharacter> Characters;
    std::vector<TextLine> Lines;
    Mesh Glyphs;
    std::vector<InlineSprite> Sprites;

    /// The style's size, or the one that was found to fit.
    float FontSize = 0;
    /// Of all lines, margins excluded.
    Vector2 Size;
    /// Whether something does not fit the area, shown or not.
    bool IsOverflowing = false;
};

}  // namespace Engine
