#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/layout/LayoutSize.h"

namespace Engine {

/// Overrides what layouts learn about its object. Negative values leave what the object's other components
/// say.
class LayoutElement final : public Component {
public:
    /// Layouts leave the object alone.
    bool IgnoreLayout = false;
    float MinWidth = -1;
    float MinHeight = -1;
    float PreferredWidth = -1;
    float PreferredHeight = -1;
    float FlexibleWidth = -1;
    float FlexibleHeight = -1;

    LayoutSize Change(LayoutSize size, Axis axis) const;
};

}  // namespace Engine
