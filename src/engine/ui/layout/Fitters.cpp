/*
 * Sets an object's own width or height, either from what its content asks for or from a fixed
 * proportion. Each kind of fitter only computes a size for one axis or declines to; the base class
 * applies it to the transform. The same computation can also be asked for in advance, before the
 * fitter has had its turn.
 */
#include "engine/ui/layout/Fitters.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {

DESCRIBE_ENUM(FitMode, "Engine.FitMode", Free, Min, Preferred)
DESCRIBE_ENUM(AspectMode, "Engine.AspectMode", WidthControlsHeight, HeightControlsWidth, FitInParent,
              EnvelopeParent)

DESCRIBE(Fitter, "Engine.Fitter") {
    type.base<LayoutController>();
}

DESCRIBE(ContentSizeFitter, "Engine.ContentSizeFitter") {
    type.base<Fitter>();
    type.member("HorizontalFit", &ContentSizeFitter::HorizontalFit);
    type.member("VerticalFit", &ContentSizeFitter::VerticalFit);
}

DESCRIBE(AspectFitter, "Engine.AspectFitter") {
    type.base<Fitter>();
    type.member("AspectRatio", &AspectFitter::AspectRatio);
    type.member("Mode", &AspectFitter::Mode);
}

float Fitter::SizeOf(const SceneObject& object, Axis axis) {
    // The first running fitter with an answer for this axis wins. One that is off or leaves the
    // axis alone is passed over, and the object's present size is the last resort.
    for (const Ref<Fitter>& fitter : object.GetComponents<Fitter>()) {
        const std::optional<float> size = fitter->IsRunning() ? fitter->SizeOn(axis) : std::nullopt;
        if (size) return *size;
    }
    return On(axis, object.Transform.GetSize());
}

void Fitter::Arrange(Axis axis) {
    const std::optional<float> size = SizeOn(axis);
    if (!size) return;
    Transform& transform = Owner().Transform;
    axis == Axis::X ? transform.SetWidth(*size) : transform.SetHeight(*size);
}

std::optional<float> ContentSizeFitter::SizeOn(Axis axis) const {
    // Each axis has its own mode, and a free one yields nothing, so the transform keeps its size
    // there.
    switch (axis == Axis::X ? HorizontalFit : VerticalFit) {
        case FitMode::Min:
            return Layout::SizeOf(Owner(), axis).Min;
        case FitMode::Preferred:
            return Layout::SizeOf(Owner(), axis).Preferred;
        default:
            return std::nullopt;
    }
}

std::optional<float> AspectFitter::SizeOn(Axis axis) const {
    // A ratio of zero or less would divide by zero or turn the size negative.
    if (AspectRatio <= 0) return std::nullopt;
    const Vector2 size = Owner().Transform.GetSize();
    // Only the dependent axis gets an answer: with a ratio of 2, a width of 200 gives a height of
    // 100 and is itself left alone.
    if (Mode == AspectMode::WidthControlsHeight)
        return axis == Axis::Y ? std::optional(size.X / AspectRatio) : std::nullopt;
    if (Mode == AspectMode::HeightControlsWidth)
        return axis == Axis::X ? std::optional(size.Y * AspectRatio) : std::nullopt;

    const Ref<SceneObject> parent = Owner().Parent();
    if (!parent) return std::nullopt;
    const Vector2 room = parent->Transform.GetSize();
    const bool isRoomWider = room.X > room.Y * AspectRatio;
    // In a parent of 400 by 200 with a ratio of 1, the room is wider than needed. Fitting inside
    // takes the full height and gives 200 by 200; enveloping takes the full width and gives 400 by
    // 400, which overlaps above and below.
    const bool fillsHeight = isRoomWider == (Mode == AspectMode::FitInParent);
    const float height = fillsHeight ? room.Y : room.X / AspectRatio;
    return axis == Axis::X ? height * AspectRatio : height;
}

}  // namespace Engine
