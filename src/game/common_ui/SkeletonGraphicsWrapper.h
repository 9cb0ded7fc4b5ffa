#pragma once

#include "engine/ui/Sorting.h"
#include "game/common_ui/BaseAnimationWrapper.h"

namespace Rerorod {

/// Plays a skeleton among the widgets of a canvas.
class SkeletonGraphicsWrapper : public BaseAnimationWrapper {
public:
    /// Stays as it is while the groups around it fade.
    bool IgnoreParentCanvasGroupAlpha = false;

    /// Seconds from one animation to the next.
    float DefaultMixDuration() const;
    /// Moves the nearest canvas, with all that is on it, to that place in the order of drawing.
    void SetupSortingLayer(Engine::SortingLayer layer, int32_t order);

    void OnCreate() override;
};

}  // namespace Rerorod
