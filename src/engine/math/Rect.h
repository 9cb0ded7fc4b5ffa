#pragma once

#include "engine/math/Vector.h"

namespace Engine {

/// A rectangle given by its lower left corner and its size; Y grows upwards.
struct Rect {
    float X = 0;
    float Y = 0;
    float Width = 0;
    float Height = 0;

    constexpr float XMin() const { return X; }
    constexpr float YMin() const { return Y; }
    constexpr float XMax() const { return X + Width; }
    constexpr float YMax() const { return Y + Height; }
    constexpr Vector2 Min() const { return {X, Y}; }
    constexpr Vector2 Max() const { return {XMax(), YMax()}; }
    constexpr Vector2 Size() const { return {Width, Height}; }
    constexpr Vector2 Center() const { return {X + Width / 2, Y + Height / 2}; }
    constexpr bool Contains(Vector2 p) const { return p.X >= X && p.X < XMax() && p.Y >= Y && p.Y < YMax(); }
    constexpr bool Overlaps(const Rect& o) const {
        return o.X < XMax() && X < o.XMax() && o.Y < YMax() && Y < o.YMax();
    }
    bool operator==(const Rect&) const = default;
    std::string ToString() const;
};

}  // namespace Engine
