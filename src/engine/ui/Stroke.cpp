/*
 * Turns a list of points into a triangle strip with round ends, round joints and soft edges.
 * Points too close together are dropped first; then a start cap, a joint for each inner point and
 * an end cap are laid down in the order of the path. All of these consist of ribs of four
 * vertices, and each rib is tied to the one before it, so the ribs of one stroke must follow each
 * other in the mesh without anything in between.
 */
#include "engine/ui/Stroke.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace Engine {

namespace {

constexpr float Pi = std::numbers::pi_v<float>;
constexpr float ArcStep = Pi / 8;

Vector2 Turned(Vector2 v, float angle) {
    const float c = std::cos(angle), s = std::sin(angle);
    return {v.X * c - v.Y * s, v.X * s + v.Y * c};
}

/// Lays ribs across a line and spans a surface from each to the next.
class Stroke {
public:
    Stroke(Mesh& mesh, float softness) : _mesh(mesh), _softness(softness) {}

    /// Both sides as seen from the point, in half widths.
    void AddRib(const StrokePoint& point, Vector2 left, Vector2 right) {
        constexpr size_t MaxVertices = 0xFFFF;
        // Indices have 16 bits. A rib that no longer fits is left out whole, so that no index
        // wraps around to an earlier vertex.
        if (_mesh.Vertices.size() + 4 > MaxVertices) return;
        const auto first = static_cast<uint16_t>(_mesh.Vertices.size());
        // The fade straddles the nominal edge: a width of 10 with a softness of 2 is solid up to 4
        // from the middle and gone at 6. A line thinner than the softness has no solid core, and
        // its inner vertices meet in the middle.
        const float inner = std::max((point.Width - _softness) / 2, 0.f), outer = inner + _softness;
        // Clears the top byte, which holds the opacity, and keeps the colour itself, so the edge
        // fades without turning dark.
        const uint32_t color = point.Color.Packed(), faded = color & 0xFFFFFF;
        _mesh.Vertices.insert(_mesh.Vertices.end(), {{point.Position + left * outer, {}, faded},
                                                     {point.Position + left * inner, {}, color},
                                                     {point.Position + right * inner, {}, color},
                                                     {point.Position + right * outer, {}, faded}});
        // The first rib has nothing to connect to. The size of the mesh could not tell, as it may
        // already hold other strokes.
        if (std::exchange(_hasRib, true)) {
            for (int strip = 0; strip < 3; ++strip) {
                // The same corner of the previous rib lies four vertices back. Three strips join
                // the four corners: fade, core, fade.
                const int a = first + strip, b = a - 4;
                for (int corner : {b, b + 1, a + 1, b, a + 1, a})
                    _mesh.Indices.push_back(static_cast<uint16_t>(corner));
            }
        }
    }

    /// A half circle: `normal` points to the left of the line.
    void AddEnd(const StrokePoint& point, Vector2 normal, bool isStart) {
        // The small extra keeps rounding from losing the last of the five ribs, at a quarter turn.
        for (float angle = 0; angle < Pi / 2 + 0.01f; angle += ArcStep) {
            // At the start both sides begin together behind the point and open up to the full
            // width; at the end they close again ahead of it.
            const float lean = isStart ? Pi / 2 - angle : -angle;
            AddRib(point, Turned(normal, lean), Turned(-normal, -lean));
        }
    }

    /// Round on the outer side; on the inner side both edges meet in one point.
    void AddJoint(const StrokePoint& point, Vector2 before, Vector2 after, float room) {
        // The signed angle between the two normals: above zero the line bends to the left, and the
        // left side is the inner one.
        const float turn =
            std::atan2(before.X * after.Y - before.Y * after.X, before.X * after.X + before.Y * after.Y);
        const Vector2 middle = Turned(before, turn / 2);
        // The inner edges cross at 1 / cos(turn / 2) half widths, about 1.41 for a right angle.
        // The room limits this, so that on short segments the corner does not shoot past their
        // ends, and the lower bound on the cosine keeps a full reversal from dividing by zero.
        const float reach = std::min(1 / std::max(std::cos(turn / 2), 0.01f),
                                     std::max(room / std::max(point.Width / 2, 0.01f), 1.f));
        // A turn of 60 degrees gives 3 steps and thus 4 ribs; a straight joint still gets one
        // step, which keeps the division below valid.
        const int steps = 1 + static_cast<int>(std::abs(turn) / ArcStep);
        for (int i = 0; i <= steps; ++i) {
            const Vector2 normal = Turned(before, turn * static_cast<float>(i) / static_cast<float>(steps));
            if (turn > 0)
                AddRib(point, middle * reach, -normal);
            else
                AddRib(point, normal, -middle * reach);
        }
    }

private:
    Mesh& _mesh;
    float _softness;
    bool _hasRib = false;
};

}  // namespace

void AddStroke(Mesh& mesh, std::span<const StrokePoint> points, float softness) {
    // Points that lie on each other give no direction.
    std::vector<StrokePoint> path;
    for (const StrokePoint& point : points) {
        // Compares with the last point kept, not the last one given, so many tiny steps still add
        // up to a new point. The limit is a squared length, a distance of 0.001.
        if (path.empty() || (point.Position - path.back().Position).SquareLength() > 1e-6f)
            path.push_back(point);
    }
    if (path.empty()) return;
    const auto step = [&](size_t i) { return path[i + 1].Position - path[i].Position; };
    const auto normal = [&](size_t i) {
        const Vector2 direction = step(i) / step(i).Length();
        return Vector2{-direction.Y, direction.X};
    };

    Stroke stroke(mesh, softness);
    const size_t last = path.size() - 1;
    // A single point has no direction, so one is made up; the two caps then close to a round dot.
    stroke.AddEnd(path[0], last > 0 ? normal(0) : Vector2{0, 1}, true);
    for (size_t i = 1; i < last; ++i) {
        stroke.AddJoint(path[i], normal(i - 1), normal(i), std::min(step(i - 1).Length(), step(i).Length()));
    }
    stroke.AddEnd(path[last], last > 0 ? normal(last - 1) : Vector2{0, 1}, false);
}

}  // namespace Engine
