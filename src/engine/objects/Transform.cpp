/*
 * Derives size, place and matrices on request from the anchors, pivot and offsets, with no cached
 * result, so a changed parent shows at the next call. Sizes come down from the parent through
 * GetRect, AnchorPoint turns them into a place, and LocalToWorld chains the placements. The
 * setters solve the same equations backwards.
 */
#include "engine/objects/Transform.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"

namespace Engine {

const Transform* Transform::Parent() const {
    const SceneObject* parent = _owner.Container();
    return parent ? &parent->Transform : nullptr;
}

Rect Transform::GetRect() const {
    Vector2 size = SizeDelta;
    if (AnchorMin.X != AnchorMax.X || AnchorMin.Y != AnchorMax.Y) {
        if (const Transform* parent = Parent()) size += parent->GetSize() * (AnchorMax - AnchorMin);
    }
    return {-size.X * Pivot.X, -size.Y * Pivot.Y, size.X, size.Y};
}

void Transform::SetSize(Vector2 size) {
    // The anchors' share is in both sizes and cancels out: going from 80 to 100 turns a SizeDelta
    // of -20 into 0.
    SizeDelta += size - GetSize();
}

void Transform::SetOffsets(Vector2 min, Vector2 max) {
    SizeDelta = max - min;
    AnchoredPosition = min + SizeDelta * Pivot;
}

void Transform::Stretch(float margin) {
    AnchorMin = {0, 0};
    AnchorMax = {1, 1};
    SetOffsets({margin, margin}, {-margin, -margin});
}

/// Where the pivot stands when AnchoredPosition is zero, in the parent's space.
Vector2 Transform::AnchorPoint() const {
    const Transform* parent = Parent();
    if (!parent) return {};
    const Rect rect = parent->GetRect();
    // The pivot also picks the point between the anchors, which keeps this consistent with
    // SetOffsets.
    return rect.Min() + rect.Size() * (AnchorMin + (AnchorMax - AnchorMin) * Pivot);
}

Vector3 Transform::GetLocalPosition() const {
    return {AnchorPoint() + AnchoredPosition, Z};
}

void Transform::SetLocalPosition(Vector3 position) {
    AnchoredPosition = Vector2(position) - AnchorPoint();
    Z = position.Z;
}

Vector3 Transform::GetPosition() const {
    const Transform* parent = Parent();
    const Vector3 local = GetLocalPosition();
    // Z is only summed up the chain; the parents' rotation and scale act on X and Y alone.
    return parent ? Vector3(parent->ToWorld(local), local.Z + parent->GetPosition().Z) : local;
}

void Transform::SetPosition(Vector3 position) {
    const Transform* parent = Parent();
    SetLocalPosition(parent ? Vector3(parent->ToLocal(position), position.Z - parent->GetPosition().Z)
                            : position);
}

Matrix Transform::LocalToParent() const {
    return Matrix::Placement(GetLocalPosition(), Rotation, LocalScale);
}

Matrix Transform::LocalToWorld() const {
    const Transform* parent = Parent();
    return parent ? parent->LocalToWorld() * LocalToParent() : LocalToParent();
}

Rect Transform::WorldRect() const {
    const Rect rect = GetRect();
    const Matrix toWorld = LocalToWorld();
    // Once turned, any corner may be the outermost, so all four are compared.
    Vector2 min = toWorld.Apply(rect.Min()), max = min;
    for (const Vector2 corner :
         {rect.Max(), Vector2{rect.XMin(), rect.YMax()}, Vector2{rect.XMax(), rect.YMin()}}) {
        const Vector2 point = toWorld.Apply(corner);
        min = {std::min(min.X, point.X), std::min(min.Y, point.Y)};
        max = {std::max(max.X, point.X), std::max(max.Y, point.Y)};
    }
    return {min.X, min.Y, max.X - min.X, max.Y - min.Y};
}

Vector2 Transform::LossyScale() const {
    const Matrix m = LocalToWorld();
    return {Vector2{m.A, m.B}.Length(), Vector2{m.C, m.D}.Length()};
}

void Transform::CopyFrom(const Transform& other) {
    AnchorMin = other.AnchorMin;
    AnchorMax = other.AnchorMax;
    Pivot = other.Pivot;
    AnchoredPosition = other.AnchoredPosition;
    SizeDelta = other.SizeDelta;
    Z = other.Z;
    Rotation = other.Rotation;
    LocalScale = other.LocalScale;
}

}  // namespace Engine
