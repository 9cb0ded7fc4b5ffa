#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/math/Rect.h"
#include "runtime/Format.h"

namespace Engine {

using Runtime::Format;

std::string Vector2::ToString() const {
    return Format("({0}, {1})", X, Y);
}
std::string Vector3::ToString() const {
    return Format("({0}, {1}, {2})", X, Y, Z);
}
std::string Rect::ToString() const {
    return Format("({0}, {1}, {2}, {3})", X, Y, Width, Height);
}

Matrix Matrix::Placement(Vector2 position, float degrees, Vector2 scale) {
    if (degrees == 0) return {scale.X, 0, 0, scale.Y, position.X, position.Y};
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle), sine = std::sin(angle);
    return {cosine * scale.X, sine * scale.X, -sine * scale.Y, cosine * scale.Y, position.X, position.Y};
}

Matrix Matrix::Inverse() const {
    const float determinant = Determinant();
    if (determinant == 0) return {0, 0, 0, 0, 0, 0};
    const float f = 1 / determinant;
    return {D * f, -B * f, -C * f, A * f, (C * Y - D * X) * f, (B * X - A * Y) * f};
}

std::optional<Color> Color::Parse(std::string_view text) {
    if (text.empty() || text[0] != '#') return {};
    text.remove_prefix(1);
    const bool isShort = text.size() == 3 || text.size() == 4;
    if (!isShort && text.size() != 6 && text.size() != 8) return {};

    float parts[4] = {1, 1, 1, 1};
    const size_t width = isShort ? 1 : 2;
    for (size_t i = 0; i * width < text.size(); ++i) {
        int value = 0;
        for (char digit : text.substr(i * width, width)) {
            const std::string_view digits = "0123456789abcdef";
            const size_t position = digits.find(static_cast<char>(digit | (digit > '9' ? 0x20 : 0)));
            if (position == std::string_view::npos) return {};
            value = value * 16 + static_cast<int>(position);
        }
        parts[i] = static_cast<float>(isShort ? value * 17 : value) / 255;
    }
    return Color{parts[0], parts[1], parts[2], parts[3]};
}

uint32_t Color::Packed() const {
    const auto byte = [](float part) {
        return static_cast<uint32_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
    };
    return byte(R) | byte(G) << 8 | byte(B) << 16 | byte(A) << 24;
}

std::string Color::ToString() const {
    const uint32_t packed = Packed();
    return Format("#{0:X2}{1:X2}{2:X2}{3:X2}", packed & 255, packed >> 8 & 255, packed >> 16 & 255,
                  packed >> 24);
}

}  // namespace Engine
