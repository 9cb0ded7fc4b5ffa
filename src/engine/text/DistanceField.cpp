/*
 * Keeps two things per texel: the squared distance to the nearest line, and the change in winding
 * from the texel on its left. AddLine updates both, in any order of lines; Pixels then sums the
 * changes along each row to tell inside from outside. The outlines must be closed by then, or the
 * sums go wrong.
 */
#include "engine/text/DistanceField.h"

#include <algorithm>
#include <cmath>

namespace Engine {

// Starting at the square of the spread caps the distances, so Pixels stays within 0 to 255.
DistanceField::DistanceField(int width, int height, float spread)
    : _width(width),
      _height(height),
      _spread(spread),
      _squares(static_cast<size_t>(width) * height, spread * spread),
      _turns(_squares.size()) {}

void DistanceField::AddLine(Vector2 from, Vector2 to) {
    // Texels are asked at their centres.
    const auto first = [](float edge) { return std::max(0, static_cast<int>(std::ceil(edge - 0.5f))); };
    const auto [left, right] = std::minmax(from.X, to.X);
    const auto [low, high] = std::minmax(from.Y, to.Y);

    const Vector2 way = to - from;
    const float square = way.SquareLength();
    // A line without length would divide by zero below, and it adds nothing to a closed outline.
    if (square == 0) return;
    const int endX = std::min(_width, first(right + _spread));
    const int endY = std::min(_height, first(high + _spread));
    for (int y = first(low - _spread); y < endY; ++y) {
        for (int x = first(left - _spread); x < endX; ++x) {
            const Vector2 texel = Vector2{x + 0.5f, y + 0.5f} - from;
            // Clamping keeps the nearest point on the line between its ends.
            const float share = std::clamp((texel.X * way.X + texel.Y * way.Y) / square, 0.f, 1.f);
            float& nearest = _squares[At(x, y)];
            nearest = std::min(nearest, (texel - way * share).SquareLength());
        }
    }
    const int turn = from.Y < to.Y ? 1 : -1;
    const int lastRow = std::min(_height, first(high));
    // Taking the lower end but not the upper counts a corner between two rising lines once. A
    // level line covers no rows here, so way.Y is never zero in the division.
    for (int y = first(low); y < lastRow; ++y) {
        // The first texel whose centre is not left of the crossing. A crossing left of the picture
        // lands in column 0 and so counts for the whole row.
        const int x = first(from.X + way.X * (y + 0.5f - from.Y) / way.Y);
        if (x < _width) _turns[At(x, y)] += turn;
    }
}

std::vector<uint8_t> DistanceField::Pixels() const {
    std::vector<uint8_t> pixels(_squares.size());
    int turns = 0;
    for (size_t i = 0; i < pixels.size(); ++i) {
        turns = (i % _width == 0 ? 0 : turns) + _turns[i];
        // With a spread of 4, a distance of 2 gives 0.5: 191 inside, 63 outside.
        const float distance = std::sqrt(_squares[i]) / _spread;
        pixels[i] = static_cast<uint8_t>(127.5f + (turns != 0 ? 127.5f : -127.5f) * distance);
    }
    return pixels;
}

}  // namespace Engine
