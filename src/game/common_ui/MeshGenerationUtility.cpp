#include "game/common_ui/MeshGenerationUtility.h"

#include <algorithm>

#include "engine/math/Matrix.h"

namespace Rerorod {

using Engine::Mesh;
using Engine::Vector2;

/// Triangles that all meet in the first corner: enough for areas without dents.
static Mesh Fill(const std::vector<Vector2>& edge) {
    Mesh mesh;
    for (const Vector2 corner : edge) mesh.Vertices.push_back({corner, {}});
    for (size_t i = 2; i < edge.size(); ++i) {
        for (const size_t corner : {size_t{0}, i - 1, i})
            mesh.Indices.push_back(static_cast<uint16_t>(corner));
    }
    return mesh;
}

Mesh MeshGenerationUtility::RectangleMesh(Vector2 size) {
    const Vector2 half = size / 2;
    return Fill({-half, {-half.X, half.Y}, half, {half.X, -half.Y}});
}

Mesh MeshGenerationUtility::CapsuleMesh(Vector2 size) {
    constexpr int steps = 10;  // of each half circle
    const float radius = std::min(size.X, size.Y) / 2;
    const Vector2 center = size / 2 - Vector2{radius, radius};  // of the right or upper half circle
    const float start = size.X > size.Y ? -90 : 0;
    std::vector<Vector2> edge;
    for (const int side : {0, 1}) {
        for (int i = 0; i <= steps; ++i) {
            const float angle = start + 180 * (static_cast<float>(side) + static_cast<float>(i) / steps);
            edge.push_back(
                Engine::Matrix::Placement(side ? -center : center, angle, {1, 1}).Apply({radius, 0}));
        }
    }
    return Fill(edge);
}

}  // namespace Rerorod
