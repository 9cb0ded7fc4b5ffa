#pragma once

#include "engine/graphics/Mesh.h"

namespace Rerorod {

/// Flat shapes around the origin, as areas whose vertices follow their edge.
struct MeshGenerationUtility {
    static Engine::Mesh RectangleMesh(Engine::Vector2 size);
    /// A rectangle whose short sides are half circles.
    static Engine::Mesh CapsuleMesh(Engine::Vector2 size);
    static Engine::Mesh SphereMesh(float radius) { return CapsuleMesh({2 * radius, 2 * radius}); }
};

}  // namespace Rerorod
