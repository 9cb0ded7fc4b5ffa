#pragma once

#include <cstdint>

#include "engine/math/Vector.h"

namespace Engine {

enum class Axis : int32_t { X, Y };
constexpr float On(Axis axis, Vector2 v) {
    return axis == Axis::X ? v.X : v.Y;
}

/// What an object wants of the room that a layout hands out along one axis. What is left once everybody has
/// the preferred size goes to those with a flexible share, in its proportion.
struct LayoutSize {
    float Min = 0;
    float Preferred = 0;
    float Flexible = 0;
};

/// A component that knows how large its object should be. Where several do, the largest values count.
/// Pictures and texts need no such component: their preferred size is known.
struct ILayoutElement {
    virtual ~ILayoutElement() = default;
    virtual LayoutSize GetLayoutSize(Axis axis) const = 0;
};

}  // namespace Engine
