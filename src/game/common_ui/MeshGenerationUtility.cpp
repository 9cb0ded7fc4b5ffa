/*
 * Builds flat meshes around the origin for rectangles and capsules, and from given corners for
 * polygons. Each puts its vertices down first and then joins them by index, three to a triangle.
 * The indices have 16 bits, so a polygon may have at most 65536 corners.
 */
#include "game/common_ui/MeshGenerationUtility.h"

#include <algorithm>
#include <numeric>

#include "engine/math/Matrix.h"
#include "runtime/Numbers.h"

namespace Rerorod {

using Engine::Mesh;
using Engine::Vector2;

// Ten steps of 18 degrees, which take eleven points.
static constexpr int HalfCircleSteps = 10;

static Mesh MeshOfCorners(const std::vector<Vector2>& corners) {
    Mesh mesh;
    for (const Vector2 corner : corners) mesh.Vertices.push_back({corner, {}});
    return mesh;
}

static void AddTriangle(Mesh& mesh, int a, int b, int c) {
    for (const int corner : {a, b, c}) mesh.Indices.push_back(static_cast<uint16_t>(corner));
}

static void GenerateHalfCircleVertices(Mesh& mesh, float startAngle, Vector2 center, float radius) {
    for (int i = 0; i <= HalfCircleSteps; ++i) {
        const float angle = startAngle + 180 * static_cast<float>(i) / HalfCircleSteps;
        mesh.Vertices.push_back({Engine::Matrix::Placement(center, angle, {1, 1}).Apply({0, radius}), {}});
    }
}

static void TriangulateHalfCircle(Mesh& mesh, int start, Vector2 center) {
    // The centres are added after both arcs, so the arcs keep the indices 0 to 10 and 11 to 21 and
    // the centres get 22 and 23.
    const int centerIndex = static_cast<int>(mesh.Vertices.size());
    mesh.Vertices.push_back({center, {}});
    for (int i = start; i < start + HalfCircleSteps; ++i) AddTriangle(mesh, i + 1, i, centerIndex);
}

/// Positive when the way from a over b to c bends to the left.
static float Bend(Vector2 a, Vector2 b, Vector2 c) {
    return (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
}

Mesh MeshGenerationUtility::RectangleMesh(Vector2 size) {
    const Vector2 half = size / 2;
    Mesh mesh = MeshOfCorners({-half, {-half.X, half.Y}, half, {half.X, -half.Y}});
    mesh.Indices = {0, 1, 3, 1, 2, 3};
    return mesh;
}

Mesh MeshGenerationUtility::CapsuleMesh(Vector2 size, CapsuleDirection direction) {
    const bool isVertical = direction == CapsuleDirection::Vertical;
    const float radius = (isVertical ? size.X : size.Y) / 2;
    // A size that is shorter than it is wide gives a circle. Lying 6 by 2 has radius 1 and half
    // length 3, with the centres at X -2 and 2.
    const float halfLength = std::max((isVertical ? size.Y : size.X) / 2, radius);
    const Vector2 left{radius - halfLength, 0};
    constexpr int firstOfRight = HalfCircleSteps + 1;

    Mesh mesh;
    GenerateHalfCircleVertices(mesh, 0, left, radius);
    GenerateHalfCircleVertices(mesh, 180, -left, radius);
    TriangulateHalfCircle(mesh, 0, left);
    TriangulateHalfCircle(mesh, firstOfRight, -left);
    // In a circle both centres coincide, and the part between the arcs would have no area.
    if (!Runtime::Approximately(halfLength, radius)) {
        AddTriangle(mesh, HalfCircleSteps, 0, firstOfRight);
        AddTriangle(mesh, 0, firstOfRight + HalfCircleSteps, firstOfRight);
    }
    // The capsule was built lying down; a quarter turn takes its end from (3, 0) to (0, 3).
    if (isVertical) {
        for (Engine::Vertex& vertex : mesh.Vertices)
            vertex.Position = {-vertex.Position.Y, vertex.Position.X};
    }
    return mesh;
}

Mesh MeshGenerationUtility::PolygonMesh(const std::vector<Vector2>& edge) {
    std::vector<uint16_t> rest(edge.size());
    std::iota(rest.begin(), rest.end(), 0);
    // Twice the area, with a sign: below 0 the corners run clockwise. Then the list of indices is
    // turned round, since the tests below expect the other direction.
    float area = 0;
    for (size_t i = 2; i < edge.size(); ++i) area += Bend(edge[0], edge[i - 1], edge[i]);
    if (area < 0) std::ranges::reverse(rest);

    // Cuts off one corner after the other that points outwards and has no other corner in its triangle.
    Mesh mesh = MeshOfCorners(edge);
    // Counts the corners tried since the last cut. After a whole round without one it gives up and
    // leaves the rest without triangles.
    for (size_t tries = 0; rest.size() >= 3 && tries <= rest.size(); ++tries) {
        const Vector2 a = edge[rest[0]], b = edge[rest[1]], c = edge[rest[2]];
        const auto isInside = [&](uint16_t i) {
            return Bend(a, b, edge[i]) >= 0 && Bend(b, c, edge[i]) >= 0 && Bend(c, a, edge[i]) >= 0;
        };
        // With three corners left there is no other to test, so only the bend decides.
        if (Bend(a, b, c) >= 0 && std::none_of(rest.begin() + 3, rest.end(), isInside)) {
            AddTriangle(mesh, rest[0], rest[1], rest[2]);
            // Drops the middle corner, which the triangle has cut off; n corners give at most n -
            // 2 triangles.
            rest.erase(rest.begin() + 1);
            tries = 0;
        }
        // Moves on to the next corner, so that the cuts do not all fan out from one.
        std::rotate(rest.begin(), rest.begin() + 1, rest.end());
    }
    return mesh;
}

}  // namespace Rerorod
