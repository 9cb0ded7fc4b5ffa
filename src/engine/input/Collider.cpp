#include "engine/input/Collider.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"

namespace Engine {

DESCRIBE(Collider, "Engine.Collider") {
    type.base<Graphic>();
    type.member("Offset", &Collider::Offset);
    type.member("SortingLayer", &Collider::SortingLayer);
    type.member("SortingOrder", &Collider::SortingOrder);
}

DESCRIBE(BoxCollider, "Engine.BoxCollider") {
    type.base<Collider>();
    type.member("Size", &BoxCollider::Size);
}

DESCRIBE(CircleCollider, "Engine.CircleCollider") {
    type.base<Collider>();
    type.member("Radius", &CircleCollider::Radius);
}

DESCRIBE(CapsuleCollider, "Engine.CapsuleCollider") {
    type.base<Collider>();
    type.member("Size", &CapsuleCollider::Size);
}

DESCRIBE(PolygonCollider, "Engine.PolygonCollider") {
    type.base<Collider>();
    type.member("Points", &PolygonCollider::Points);
}

/// The smallest upright rectangle around the points; without any, it is empty.
static Rect Around(const std::vector<Vector2>& points) {
    if (points.empty()) return {};
    Vector2 min = points.front(), max = min;
    for (const Vector2 p : points) {
        min = {std::min(min.X, p.X), std::min(min.Y, p.Y)};
        max = {std::max(max.X, p.X), std::max(max.Y, p.Y)};
    }
    return {min.X, min.Y, max.X - min.X, max.Y - min.Y};
}

bool Collider::Contains(Vector2 world) const {
    return Catches(Owner().Transform.ToLocal(world));
}

Rect Collider::WorldBounds() const {
    const Rect bounds = LocalBounds();
    const Matrix toWorld = Owner().Transform.LocalToWorld();
    std::vector<Vector2> corners;
    for (const Vector2 corner : {Vector2{0, 0}, Vector2{1, 0}, Vector2{1, 1}, Vector2{0, 1}})
        corners.push_back(toWorld.Apply(Offset + bounds.Min() + bounds.Size() * corner));
    return Around(corners);
}

bool CapsuleCollider::ContainsLocal(Vector2 point) const {
    const float radius = std::min(Size.X, Size.Y) / 2;
    const Vector2 spine = Size / 2 - Vector2{radius, radius};
    const Vector2 nearest{std::clamp(point.X, -spine.X, spine.X), std::clamp(point.Y, -spine.Y, spine.Y)};
    return (point - nearest).SquareLength() <= radius * radius;
}

bool PolygonCollider::ContainsLocal(Vector2 point) const {
    // Inside, a ray to the right crosses the edge an odd number of times.
    bool isInside = false;
    for (size_t i = 0; i < Points.size(); ++i) {
        const Vector2 a = Points[i], b = Points[(i + 1) % Points.size()];
        if ((a.Y > point.Y) == (b.Y > point.Y)) continue;
        if (point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y)) isInside = !isInside;
    }
    return isInside;
}

Rect PolygonCollider::LocalBounds() const {
    return Around(Points);
}

}  // namespace Engine
