#pragma once

#include <vector>

#include "engine/math/Rect.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Sorting.h"

namespace Engine {

/// An invisible area that catches taps, for objects of the world. It takes its place among the pictures like
/// any of them. Nothing moves or bounces here.
class Collider : public Graphic, public Sortable {
public:
    /// From the object's pivot.
    Vector2 Offset;

    bool Contains(Vector2 world) const;
    /// The smallest upright rectangle of the world that holds the area.
    Rect WorldBounds() const;

    bool Catches(Vector2 point) const override { return ContainsLocal(point - Offset); }
    void Paint(const Painter&) override {}

protected:
    // Both in the object's own space, less the offset.
    virtual bool ContainsLocal(Vector2 point) const = 0;
    virtual Rect LocalBounds() const = 0;
};

class BoxCollider final : public Collider {
public:
    Vector2 Size{1, 1};

private:
    bool ContainsLocal(Vector2 point) const override { return LocalBounds().Contains(point); }
    Rect LocalBounds() const override { return {-Size.X / 2, -Size.Y / 2, Size.X, Size.Y}; }
};

class CircleCollider final : public Collider {
public:
    float Radius = 0.5f;

private:
    bool ContainsLocal(Vector2 point) const override { return point.SquareLength() <= Radius * Radius; }
    Rect LocalBounds() const override { return {-Radius, -Radius, 2 * Radius, 2 * Radius}; }
};

/// A box whose two short sides are half circles.
class CapsuleCollider final : public Collider {
public:
    Vector2 Size{1, 2};

private:
    bool ContainsLocal(Vector2 point) const override;
    Rect LocalBounds() const override { return {-Size.X / 2, -Size.Y / 2, Size.X, Size.Y}; }
};

class PolygonCollider final : public Collider {
public:
    /// In order around the area, which may be hollow.
    std::vector<Vector2> Points;

private:
    bool ContainsLocal(Vector2 point) const override;
    Rect LocalBounds() const override;
};

}  // namespace Engine
