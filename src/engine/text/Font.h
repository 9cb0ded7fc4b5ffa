#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/math/Rect.h"

namespace Engine {

class GlyphAtlas;

/// A letter as a font draws it. Lengths are shares of the font size; multiply them by it.
struct Glyph {
    uint32_t Index = 0;
    float Advance = 0;
    /// Where the picture lies, seen from the pen on the base line. It has no width for a space.
    Rect Area;
    Rect TexCoords;
};

/// A typeface file. Letters are drawn into the atlas when a text first needs them. Lengths are shares of the
/// font size.
class Font {
public:
    /// `file` is the content of a TrueType or OpenType file; throws FormatException when it is none.
    Font(std::string file, std::shared_ptr<GlyphAtlas> atlas);
    Font(const Font&) = delete;
    ~Font();

    /// The face for bold text; without one, bold text looks like any other.
    std::shared_ptr<Font> Bold;

    /// Distances from the base line to the top and (positive) to the bottom of a line, and the space between
    /// two lines.
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; }
    float LineGap() const { return _lineGap; }
    float CapitalHeight() const { return _capitalHeight; }

    bool Has(char32_t character) const;
    /// The font that draws a character: this one or its bold face.
    Font& For(char32_t character, bool isBold);
    /// The letter for a character, a visible substitute when this font lacks it. It lives as long as the
    /// font.
    const Glyph& Get(char32_t character);
    /// What to add to the advance of the first letter when the second follows, both being of this font.
    float Kerning(const Glyph& first, const Glyph& second) const;

    const std::shared_ptr<GlyphAtlas>& Atlas() const { return _atlas; }

private:
    struct Face;

    Glyph Draw(uint32_t index) const;

    const std::string _file;
    const std::shared_ptr<GlyphAtlas> _atlas;
    std::unique_ptr<Face> _face;
    float _ascent = 0;
    float _descent = 0;
    float _lineGap = 0;
    float _capitalHeight = 0;
    std::unordered_map<uint32_t, Glyph> _glyphs;
};

}  // namespace Engine
