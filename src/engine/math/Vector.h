#pragma once

#include <cmath>
#include <string>
#include <string_view>

namespace Engine {

/// A point or a distance on a plane. Two are equal when they lie within 1e-5 of each other.
struct Vector2 {
    float X = 0;
    float Y = 0;

    constexpr Vector2 operator+(Vector2 o) const { return {X + o.X, Y + o.Y}; }
    constexpr Vector2 operator-(Vector2 o) const { return {X - o.X, Y - o.Y}; }
    constexpr Vector2 operator-() const { return {-X, -Y}; }
    constexpr Vector2 operator*(Vector2 o) const { return {X * o.X, Y * o.Y}; }
    constexpr Vector2 operator*(float f) const { return {X * f, Y * f}; }
    constexpr Vector2 operator/(float f) const { return {X / f, Y / f}; }
    Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    Vector2& operator*=(float f) { return *this = *this * f; }
    constexpr bool operator==(Vector2 o) const { return (*this - o).SquareLength() < 1e-10f; }

    constexpr float SquareLength() const { return X * X + Y * Y; }
    float Length() const { return std::sqrt(SquareLength()); }
    /// "(1.5, 2)"
    std::string ToString() const;
};

/// A point in a scene: Z only decides what lies in front, and is kept for those who store it.
struct Vector3 {
    float X = 0;
    float Y = 0;
    float Z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : X(x), Y(y), Z(z) {}
    constexpr Vector3(Vector2 v, float z = 0) : X(v.X), Y(v.Y), Z(z) {}
    constexpr operator Vector2() const { return {X, Y}; }

    constexpr Vector3 operator+(Vector3 o) const { return {X + o.X, Y + o.Y, Z + o.Z}; }
    constexpr Vector3 operator-(Vector3 o) const { return {X - o.X, Y - o.Y, Z - o.Z}; }
    constexpr Vector3 operator-() const { return {-X, -Y, -Z}; }
    constexpr Vector3 operator*(Vector3 o) const { return {X * o.X, Y * o.Y, Z * o.Z}; }
    constexpr Vector3 operator*(float f) const { return {X * f, Y * f, Z * f}; }
    constexpr Vector3 operator/(float f) const { return {X / f, Y / f, Z / f}; }
    Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    constexpr bool operator==(Vector3 o) const { return (*this - o).SquareLength() < 1e-10f; }

    constexpr float SquareLength() const { return X * X + Y * Y + Z * Z; }
    float Length() const { return std::sqrt(SquareLength()); }
    std::string ToString() const;
};

template <class V>
constexpr V Lerp(const V& from, const V& to, float share) {
    return from + (to - from) * share;
}

}  // namespace Engine
