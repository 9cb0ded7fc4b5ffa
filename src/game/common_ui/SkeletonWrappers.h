#pragma once

#include "engine/ui/Sorting.h"
#include "game/common_ui/BaseAnimationWrapper.h"

namespace Rerorod {

/// For skeletons among the widgets of a canvas.
class SkeletonGraphicsWrapper : public BaseAnimationWrapper {
public:
    /// Stays as it is while the groups around it fade.
    bool IgnoreParentCanvasGroupAlpha = false;

    /// Seconds from one animation to the next.
    float DefaultMixDuration() const;
    /// Of the nearest canvas, with all that is on it.
    void SetupSortingLayer(Engine::SortingLayer layer, int32_t order);

    void OnCreate() override;
};

/// For skeletons in the world.
class SkeletonAnimationWrapper : public BaseAnimationWrapper {
public:
    /// Stands still while no camera sees the object, whose rectangle must be as large as the animation.
    bool DisableWhenOffscreen = false;
    /// Shows one moment of the animation, like a picture.
    bool EnablePrecisePauseAtTime = false;
    float PrecisePauseTime = 0.5f;

    void SetupSortingLayer(Engine::SortingLayer layer, int32_t order);

    void OnStart() override;
    void OnFrame() override;

private:
    bool IsSeen() const;

    bool _wasDisabled = false;
};

}  // namespace Rerorod
