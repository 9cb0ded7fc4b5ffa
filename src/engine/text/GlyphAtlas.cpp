/*
 * Packs letter pictures into one texture, in rows from the top and from left to right within a
 * row, and tells where each one went. The constructor draws the dot for text lines and stores it
 * before anything else, so there is room for it. Space is not given back once it is taken.
 */
#include "engine/text/GlyphAtlas.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/graphics/Texture.h"
#include "engine/text/DistanceField.h"

namespace Engine {

GlyphAtlas::GlyphAtlas() : _texture(std::make_shared<Engine::Texture>(Size, Size, PixelFormat::Single)) {
    constexpr int side = DotDiameter + 2 * Spread;
    DistanceField field(side, side, Spread);
    const auto rim = [](int step) {
        const float angle = std::numbers::pi_v<float> / 16 * static_cast<float>(step);
        return Vector2{side / 2.f, side / 2.f} +
               Vector2{std::cos(angle), std::sin(angle)} * (DotDiameter / 2.f);
    };
    for (int step = 0; step < 32; ++step) field.AddLine(rim(step), rim(step + 1));
    _dot = *Add(side, side, field.Pixels().data());
}

std::optional<Rect> GlyphAtlas::Add(int width, int height, const uint8_t* pixels) {
    if (_left + width > Size) {
        _left = 0;
        _top += _rowHeight;
        _rowHeight = 0;
    }
    if (width > Size || _top + height > Size) return {};
    _texture->Update(_left, _top, width, height, pixels);
    constexpr float texel = 1.f / Size;
    // Rows are counted from the top, texture coordinates from the bottom: the dot, 20 texels high
    // in the first row, gets Y = 1 - 20/2048.
    const Rect place{_left * texel, 1 - (_top + height) * texel, width * texel, height * texel};
    _left += width;
    _rowHeight = std::max(_rowHeight, height);
    return place;
}

}  // namespace Engine
