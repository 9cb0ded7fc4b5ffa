#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// A colour with opacity, each part from 0 to 1, not premultiplied.
struct Color {
    float R = 1;
    float G = 1;
    float B = 1;
    float A = 1;

    static constexpr Color White() { return {1, 1, 1, 1}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Clear() { return {1, 1, 1, 0}; }

    constexpr Color operator+(Color o) const { return {R + o.R, G + o.G, B + o.B, A + o.A}; }
    constexpr Color operator-(Color o) const { return {R - o.R, G - o.G, B - o.B, A - o.A}; }
    constexpr Color operator*(Color o) const { return {R * o.R, G * o.G, B * o.B, A * o.A}; }
    constexpr Color operator*(float f) const { return {R * f, G * f, B * f, A * f}; }
    constexpr bool operator==(Color o) const {
        const Color d = *this - o;
        return d.R * d.R + d.G * d.G + d.B * d.B + d.A * d.A < 1e-10f;
    }
    constexpr Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }

    /// "#RRGGBB", "#RRGGBBAA", "#RGB" or "#RGBA"; nothing for any other text.
    static std::optional<Color> Parse(std::string_view text);
    /// "#RRGGBBAA"
    std::string ToString() const;
    /// Red in the lowest byte, as vertex data holds it.
    uint32_t Packed() const;
};

}  // namespace Engine
