#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace Engine {

/// Objects in a row or a column, one after the other.
class LinearLayout : public LayoutGroup {
public:
    float Spacing = 0;
    /// Whether the layout also sets the objects' sizes, from what they want and the room there is. Otherwise
    /// they keep the ones they have.
    bool ControlChildWidth = false;
    bool ControlChildHeight = false;
    /// Room that is left over is shared among all, as if each had a flexible share.
    bool ExpandChildWidth = false;
    bool ExpandChildHeight = false;

    LayoutSize GetLayoutSize(Axis axis) const override;

protected:
    explicit LinearLayout(Axis direction) : _direction(direction) {}

private:
    std::vector<Slot> Plan(Axis axis) const override;
    bool Controls(Axis axis) const { return axis == Axis::X ? ControlChildWidth : ControlChildHeight; }
    bool Expands(Axis axis) const { return axis == Axis::X ? ExpandChildWidth : ExpandChildHeight; }
    LayoutSize ChildSize(const SceneObject& child, Axis axis) const;
    std::vector<LayoutSize> ChildSizes(const std::vector<Ref<SceneObject>>& children, Axis axis) const;
    LayoutSize Total(const std::vector<LayoutSize>& sizes, Axis axis) const;

    Axis _direction;
};

class HorizontalLayout final : public LinearLayout {
public:
    HorizontalLayout() : LinearLayout(Axis::X) {}
};

class VerticalLayout final : public LinearLayout {
public:
    VerticalLayout() : LinearLayout(Axis::Y) {}
};

}  // namespace Engine
