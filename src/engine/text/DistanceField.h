#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Vector.h"

namespace Engine {

/// Turns outlines into a picture of distances: one byte a texel, 127.5 on an outline, 255 at `spread` texels
/// inside, 0 at `spread` texels outside. Inside is what they run around, holes running the other way. They
/// must not cross: a line in the middle of a letter would show. Rows go from top to bottom, but positions
/// have Y upwards, from the lower left corner.
class DistanceField {
public:
    DistanceField(int width, int height, float spread);

    void AddLine(Vector2 from, Vector2 to);
    std::vector<uint8_t> Pixels() const;

private:
    size_t At(int x, int y) const { return static_cast<size_t>(_height - 1 - y) * _width + x; }

    const int _width;
    const int _height;
    const float _spread;
    std::vector<float> _squares;  // of the distances to the nearest line
    /// By how much more often the outline runs around a texel than around its left one.
    std::vector<int> _turns;
};

}  // namespace Engine
