#pragma once

#include <span>
#include <vector>

#include "engine/graphics/Mesh.h"
#include "engine/math/Color.h"

namespace Engine {

struct StrokePoint {
    Vector2 Position;
    float Width = 1;
    Engine::Color Color;
};

/// Adds a line through all the points, with round ends and joints. Its edge fades out over `softness`, which
/// is what makes it look smooth.
void AddStroke(Mesh& mesh, std::span<const StrokePoint> points, float softness);

}  // namespace Engine
