#pragma once

#include <array>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/LayoutController.h"

namespace Engine {

enum class Alignment : int32_t {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};

/// Places the active objects right below its own, in their order, and wants as much room as they need.
class LayoutGroup : public LayoutController, public ILayoutElement {
public:
    Borders Padding;
    /// Where the objects stand when there is more room than they take.
    Alignment ChildAlignment = Alignment::UpperLeft;

protected:
    /// A child's place along one axis, from the left or the upper edge.
    struct Slot {
        Ref<SceneObject> Child;
        float Start = 0;
        float Size = 0;
        bool operator==(const Slot&) const = default;
    };
    virtual std::vector<Slot> Plan(Axis axis) const = 0;

    std::vector<Ref<SceneObject>> Children() const;
    float PaddingOn(Axis axis) const;
    /// What the object has, less the padding.
    float InnerSize(Axis axis) const;
    /// The share of the room left over that lies before the objects.
    float ShareBefore(Axis axis) const;
    /// Where something of that size begins.
    float AlignedStart(Axis axis, float size) const;

private:
    void Arrange(Axis axis) final;
    void Forget() final { _plans = {}; }

    std::array<std::vector<Slot>, 2> _plans;
};

}  // namespace Engine
