#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <string_view>

#include "engine/graphics/Sprite.h"
#include "engine/math/Color.h"

namespace Engine {

class Font;

enum class HorizontalAlignment : int32_t { Left, Center, Right, Justified };
/// Baseline puts the first base line on the middle of the area. Capitals has the middle there too, but counts
/// from the top of the first line's capital letters to the last base line: the best choice for buttons.
enum class VerticalAlignment : int32_t { Top, Middle, Bottom, Baseline, Capitals };

/// What happens to lines that leave the area: they are shown, end in "…", or are left out.
enum class TextOverflow : int32_t { Overflow, Ellipsis, Truncate };

enum class FontStyle : int32_t {
    Normal = 0,
    Bold = 1,
    Italic = 2,
    Underline = 4,
    Strikethrough = 8,
    UpperCase = 16
};
constexpr FontStyle operator|(FontStyle a, FontStyle b) {
    return static_cast<FontStyle>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}
constexpr bool operator&(FontStyle a, FontStyle b) {
    return (static_cast<int32_t>(a) & static_cast<int32_t>(b)) != 0;
}

/// Colours of a letter's corners; they multiply the text's colour. The upper ones are reached at the height
/// of capital letters, the lower ones on the base line.
struct ColorGradient {
    Color TopLeft;
    Color TopRight;
    Color BottomLeft;
    Color BottomRight;

    bool operator==(const ColorGradient&) const = default;
};

/// Where a text finds the pictures that its markup names.
class InlineSprites {
public:
    virtual ~InlineSprites() = default;
    /// Null for an unknown one; the text then shows a substitute.
    virtual std::shared_ptr<Sprite> Find(std::string_view asset, std::string_view name) const = 0;
};

/// Everything that decides how a text is laid out. Two texts with equal styles look the same, and copying the
/// style is all it takes to make them so.
struct TextStyle {
    std::shared_ptr<Engine::Font> Font;
    FontStyle Style = FontStyle::Normal;
    float FontSize = 36;
    /// Takes the largest size between the two at which the text fits its area.
    bool AutoSize = false;
    float MinFontSize = 18;
    float MaxFontSize = 72;

    Engine::Color Color;
    std::optional<ColorGradient> Gradient;

    HorizontalAlignment Horizontal = HorizontalAlignment::Left;
    VerticalAlignment Vertical = VerticalAlignment::Top;
    /// Free space inside the area.
    Borders Margins;
    bool WordWrapping = true;
    TextOverflow Overflow = TextOverflow::Overflow;

    /// Added between characters, words, lines and paragraphs, in hundredths of the font size. The game's
    /// typeface leaves room for Asian lines: a line spacing of -48 closes it.
    float CharacterSpacing = 0;
    float WordSpacing = 0;
    float LineSpacing = 0;
    float ParagraphSpacing = 0;
    bool Kerning = true;

    /// What lies beyond these is laid out and takes its place, but is not seen.
    int MaxVisibleCharacters = std::numeric_limits<int>::max();
    int MaxVisibleWords = std::numeric_limits<int>::max();
    int MaxVisibleLines = std::numeric_limits<int>::max();

    /// Whether the text may hold markup:
    ///     <size=120> <size=60%>                 size, also as a share of the text's own
    ///     <color=#RRGGBB> <color=red>           colour, with opacity as #RRGGBBAA; <#RRGGBB> is the same
    ///     <alpha=#80>                           opacity
    ///     <b> <i> <u> <s> <uppercase>           bold, italic, underlined, struck through, capital letters
    ///     <sprite="asset" name="name">          a picture in the text
    ///     <br> <nobr> <noparse>                 new line, no wrapping inside, no markup inside
    /// What is never closed lasts to the end. Anything else in angle brackets is text.
    bool RichText = true;
    std::shared_ptr<const InlineSprites> Sprites;

    bool operator==(const TextStyle&) const = default;
};

}  // namespace Engine
