#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "engine/math/Rect.h"

namespace Engine {

class Texture;

/// One picture that holds the letters of all fonts, so that any mix of texts is drawn in one go. A letter is
/// stored as a distance field: 0.5 on its edge, 1 at Spread texels inside, 0 at Spread texels outside.
/// Letters are as large as a font of FontPixels; the shader draws them at every other size from the same
/// field, and with _FaceDilate 1 their edge moves outwards by one Spread, a sixth of the font size.
class GlyphAtlas {
public:
    static constexpr int Size = 2048;
    static constexpr int FontPixels = 48;
    static constexpr int Spread = 8;

    GlyphAtlas();

    const std::shared_ptr<Engine::Texture>& Texture() const { return _texture; }

    /// Stores a field, rows from top to bottom, and returns its place in texture coordinates. Nothing when
    /// the atlas is full: it has room for some 1,500 letters.
    std::optional<Rect> Add(int width, int height, const uint8_t* pixels);

    /// A round dot, the ends and the middle of every line below or through a text.
    static constexpr int DotDiameter = 4;
    const Rect& Dot() const { return _dot; }

private:
    std::shared_ptr<Engine::Texture> _texture;
    int _left = 0;
    int _top = 0;
    int _rowHeight = 0;
    Rect _dot;
};

}  // namespace Engine
