#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/layout/LayoutSize.h"

namespace Engine {

/// Sizes its own object, or places the objects right below it. Switching it off leaves everything where it
/// is.
class LayoutController : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

protected:
    friend class Layout;

    /// Widths come before heights, parents before children, an object's own size before what lies in it.
    virtual void Arrange(Axis axis) = 0;
    /// The next Arrange puts everything in its place, changed or not.
    virtual void Forget() {}
    virtual bool SizesOwnObject() const { return false; }
};

}  // namespace Engine
