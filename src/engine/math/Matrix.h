#pragma once

#include "engine/math/Vector.h"

namespace Engine {

/// A placement on the plane: turn, scale and shear, then a shift. Nothing in the game turns out of the plane.
struct Matrix {
    float A = 1, B = 0;  // image of the X axis
    float C = 0, D = 1;  // image of the Y axis
    float X = 0, Y = 0;

    /// Scaled first, then turned by `degrees` counter-clockwise, then moved.
    static Matrix Placement(Vector2 position, float degrees, Vector2 scale);

    /// `inner` applies first.
    constexpr Matrix operator*(const Matrix& inner) const {
        return {A * inner.A + C * inner.B, B * inner.A + D * inner.B,     A * inner.C + C * inner.D,
                B * inner.C + D * inner.D, A * inner.X + C * inner.Y + X, B * inner.X + D * inner.Y + Y};
    }
    constexpr Vector2 Apply(Vector2 point) const {
        return {A * point.X + C * point.Y + X, B * point.X + D * point.Y + Y};
    }
    constexpr Vector2 ApplyDirection(Vector2 v) const { return {A * v.X + C * v.Y, B * v.X + D * v.Y}; }

    constexpr float Determinant() const { return A * D - B * C; }
    /// What is scaled to nothing has no inverse; its inverse then maps every point to the origin.
    Matrix Inverse() const;
};

}  // namespace Engine
