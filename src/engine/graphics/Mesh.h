#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Vector.h"

namespace Engine {

struct Vertex {
    Vector2 Position;
    Vector2 TexCoord;
    uint32_t Color = 0xFFFFFFFF;  // Color::Packed
};

/// Triangles that share a texture and a material. Widgets fill one in the space of their own object; the
/// renderer places it, batches it with its neighbours and draws.
struct Mesh {
    std::vector<Vertex> Vertices;
    std::vector<uint16_t> Indices;

    void Clear() {
        Vertices.clear();
        Indices.clear();
    }
    bool IsEmpty() const { return Indices.empty(); }

    /// A rectangle of two triangles: corners in the order lower left, upper left, upper right, lower right.
    void AddQuad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d) {
        const auto first = static_cast<uint16_t>(Vertices.size());
        Vertices.insert(Vertices.end(), {a, b, c, d});
        for (int corner : {0, 1, 2, 0, 2, 3}) Indices.push_back(static_cast<uint16_t>(first + corner));
    }
};

}  // namespace Engine
