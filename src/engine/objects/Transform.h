#pragma once

#include "engine/math/Matrix.h"
#include "engine/math/Rect.h"

namespace Engine {

class SceneObject;

/// Where a scene object stands. Its rectangle hangs between two anchors in the parent's rectangle: with both
/// at one point the object keeps its size, apart they stretch it with the parent. An object of the world is
/// the simple case of a rectangle without size. Turning and scaling happen about the pivot. All values may be
/// set at any time; the rest is computed when it is asked for.
class Transform {
public:
    explicit Transform(SceneObject& owner) : _owner(owner) {}
    Transform(const Transform&) = delete;

    Vector2 AnchorMin{0.5f, 0.5f};
    Vector2 AnchorMax{0.5f, 0.5f};
    Vector2 Pivot{0.5f, 0.5f};
    Vector2 AnchoredPosition;  // of the pivot, from its place between the anchors
    Vector2 SizeDelta;         // the size, less the distance of the anchors
    float Z = 0;
    float Rotation = 0;  // degrees, counter-clockwise
    Vector3 LocalScale{1, 1, 1};

    /// The rectangle in the object's own space, whose origin is the pivot.
    Rect GetRect() const;
    Vector2 GetSize() const { return GetRect().Size(); }
    /// Keeps the anchors and changes what they leave open.
    void SetSize(Vector2 size);
    void SetWidth(float width) { SetSize({width, GetSize().Y}); }
    void SetHeight(float height) { SetSize({GetSize().X, height}); }

    /// Distances of the lower left and the upper right corner from their anchors.
    Vector2 GetOffsetMin() const { return AnchoredPosition - SizeDelta * Pivot; }
    Vector2 GetOffsetMax() const { return AnchoredPosition + SizeDelta * (Vector2{1, 1} - Pivot); }
    void SetOffsets(Vector2 min, Vector2 max);
    /// Fills the parent's rectangle, less a margin.
    void Stretch(float margin = 0);

    /// The pivot in the parent's space, and in the world.
    Vector3 GetLocalPosition() const;
    void SetLocalPosition(Vector3 position);
    Vector3 GetPosition() const;
    void SetPosition(Vector3 position);

    Matrix LocalToParent() const;
    Matrix LocalToWorld() const;
    Matrix WorldToLocal() const { return LocalToWorld().Inverse(); }
    Vector2 ToWorld(Vector2 local) const { return LocalToWorld().Apply(local); }
    Vector2 ToLocal(Vector2 world) const { return WorldToLocal().Apply(world); }
    /// The smallest upright rectangle of the world that holds the object's.
    Rect WorldRect() const;
    /// Scale along both axes, all parents included.
    Vector2 LossyScale() const;

    void CopyFrom(const Transform& other);

private:
    const Transform* Parent() const;
    Vector2 AnchorPoint() const;

    SceneObject& _owner;
};

}  // namespace Engine
