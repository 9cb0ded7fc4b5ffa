#pragma once

#include <vector>

#include "engine/graphics/Mesh.h"

namespace Rerorod {

enum class CapsuleDirection : int32_t { Vertical, Horizontal };

/// Flat shapes around the origin, as areas whose vertices follow their edge.
struct MeshGenerationUtility {
    /// The last vertices of a capsule: they are the centres of its half circles, and no part of its edge.
    static constexpr size_t CapsuleCenters = 2;

    static Engine::Mesh RectangleMesh(Engine::Vector2 size);
    /// A rectangle with a half circle at both ends. It is never shorter than it is thick.
    static Engine::Mesh CapsuleMesh(Engine::Vector2 size, CapsuleDirection direction);
    static Engine::Mesh SphereMesh(float radius) {
        return CapsuleMesh({2 * radius, 2 * radius}, CapsuleDirection::Horizontal);
    }
    /// The edge may run either way and have dents; where it crosses itself, the area is not all filled.
    static Engine::Mesh PolygonMesh(const std::vector<Engine::Vector2>& edge);
};

}  // namespace Rerorod
