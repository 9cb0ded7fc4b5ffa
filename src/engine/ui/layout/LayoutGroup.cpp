#include "engine/ui/layout/LayoutGroup.h"

#include "engine/ui/layout/LayoutElement.h"

namespace Engine {

DESCRIBE_ENUM(Alignment, "Engine.Alignment", UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter,
              MiddleRight, LowerLeft, LowerCenter, LowerRight)

DESCRIBE(LayoutGroup, "Engine.LayoutGroup") {
    type.base<LayoutController>();
    type.member("Padding", &LayoutGroup::Padding);
    type.member("ChildAlignment", &LayoutGroup::ChildAlignment);
}

std::vector<Ref<SceneObject>> LayoutGroup::Children() const {
    std::vector<Ref<SceneObject>> children = Owner().Children();
    std::erase_if(children, [](const Ref<SceneObject>& child) {
        if (!child->IsActive()) return true;
        const Ref<LayoutElement> element = child->GetExactComponent<LayoutElement>();
        return element && element->IsEnabled() && element->IgnoreLayout;
    });
    return children;
}

float LayoutGroup::PaddingOn(Axis axis) const {
    return axis == Axis::X ? Padding.Left + Padding.Right : Padding.Top + Padding.Bottom;
}

float LayoutGroup::InnerSize(Axis axis) const {
    return On(axis, Owner().Transform.GetSize()) - PaddingOn(axis);
}

float LayoutGroup::ShareBefore(Axis axis) const {
    const int place = static_cast<int>(ChildAlignment);
    return static_cast<float>(axis == Axis::X ? place % 3 : place / 3) / 2;
}

float LayoutGroup::AlignedStart(Axis axis, float size) const {
    return (axis == Axis::X ? Padding.Left : Padding.Top) + (InnerSize(axis) - size) * ShareBefore(axis);
}

void LayoutGroup::Arrange(Axis axis) {
    std::vector<Slot>& last = _plans.at(static_cast<size_t>(axis));
    std::vector<Slot> plan = Plan(axis);
    if (plan == last) return;
    last = std::move(plan);
    for (const Slot& slot : last) {
        Transform& transform = slot.Child->Transform;
        // From the corner where places are counted, so that they stay right when this object grows.
        if (axis == Axis::X) {
            transform.AnchorMin.X = transform.AnchorMax.X = 0;
            transform.SizeDelta.X = slot.Size;
            transform.AnchoredPosition.X = slot.Start + slot.Size * transform.Pivot.X;
        } else {
            transform.AnchorMin.Y = transform.AnchorMax.Y = 1;
            transform.SizeDelta.Y = slot.Size;
            transform.AnchoredPosition.Y = -slot.Start - slot.Size * (1 - transform.Pivot.Y);
        }
    }
}

}  // namespace Engine
