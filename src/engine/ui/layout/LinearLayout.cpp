#include "engine/ui/layout/LinearLayout.h"

#include <algorithm>

#include "engine/ui/layout/Fitters.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {

DESCRIBE(LinearLayout, "Engine.LinearLayout") {
    type.base<LayoutGroup>();
    type.member("Spacing", &LinearLayout::Spacing);
    type.member("ControlChildWidth", &LinearLayout::ControlChildWidth);
    type.member("ControlChildHeight", &LinearLayout::ControlChildHeight);
    type.member("ExpandChildWidth", &LinearLayout::ExpandChildWidth);
    type.member("ExpandChildHeight", &LinearLayout::ExpandChildHeight);
}
DESCRIBE(HorizontalLayout, "Engine.HorizontalLayout") {
    type.base<LinearLayout>();
}
DESCRIBE(VerticalLayout, "Engine.VerticalLayout") {
    type.base<LinearLayout>();
}

LayoutSize LinearLayout::ChildSize(const SceneObject& child, Axis axis) const {
    LayoutSize size;
    if (Controls(axis)) {
        size = Layout::SizeOf(child, axis);
    } else {
        size.Min = size.Preferred = Fitter::SizeOf(child, axis);
    }
    if (Expands(axis)) size.Flexible = std::max(size.Flexible, 1.0f);
    return size;
}

std::vector<LayoutSize> LinearLayout::ChildSizes(const std::vector<Ref<SceneObject>>& children,
                                                 Axis axis) const {
    std::vector<LayoutSize> sizes;
    for (const Ref<SceneObject>& child : children) sizes.push_back(ChildSize(*child, axis));
    return sizes;
}

/// What they want together, without the padding.
LayoutSize LinearLayout::Total(const std::vector<LayoutSize>& sizes, Axis axis) const {
    LayoutSize total;
    for (const LayoutSize& size : sizes) {
        if (axis == _direction) {
            total = {total.Min + size.Min, total.Preferred + size.Preferred, total.Flexible + size.Flexible};
        } else {
            total = {std::max(total.Min, size.Min), std::max(total.Preferred, size.Preferred),
                     std::max(total.Flexible, size.Flexible)};
        }
    }
    const float gaps =
        axis == _direction && !sizes.empty() ? Spacing * static_cast<float>(sizes.size() - 1) : 0;
    return {total.Min + gaps, total.Preferred + gaps, total.Flexible};
}

LayoutSize LinearLayout::GetLayoutSize(Axis axis) const {
    const LayoutSize total = Total(ChildSizes(Children(), axis), axis);
    return {total.Min + PaddingOn(axis), total.Preferred + PaddingOn(axis), total.Flexible};
}

std::vector<LayoutGroup::Slot> LinearLayout::Plan(Axis axis) const {
    std::vector<Slot> plan;
    const bool isAlong = axis == _direction;
    const float room = InnerSize(axis);
    const std::vector<Ref<SceneObject>> children = Children();
    const std::vector<LayoutSize> sizes = ChildSizes(children, axis);
    const auto [least, best, flexible] = Total(sizes, axis);
    // How far everybody gets from the least to the preferred size, and what a whole share is worth then.
    const float comfort = best > least ? std::clamp((room - least) / (best - least), 0.0f, 1.0f) : 1;
    const float share = flexible > 0 ? std::max(0.0f, room - best) / flexible : 0;

    float start = isAlong ? AlignedStart(axis, share > 0 ? room : least + (best - least) * comfort) : 0;
    for (size_t i = 0; i < children.size(); ++i) {
        const LayoutSize& size = sizes[i];
        float cell = 0;
        if (isAlong) {
            cell = size.Min + (size.Preferred - size.Min) * comfort + size.Flexible * share;
        } else {
            cell = size.Flexible > 0 ? std::max(room, size.Min)
                                     : std::clamp(room, size.Min, std::max(size.Min, size.Preferred));
            start = AlignedStart(axis, cell);
        }
        Slot slot{children[i], start, cell};
        if (!Controls(axis)) {
            slot.Size = size.Preferred;
            slot.Start += (cell - slot.Size) * ShareBefore(axis);
        }
        plan.push_back(slot);
        start += cell + Spacing;
    }
    return plan;
}

}  // namespace Engine
