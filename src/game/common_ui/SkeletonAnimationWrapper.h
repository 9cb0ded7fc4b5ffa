#pragma once

#include "engine/ui/Sorting.h"
#include "game/common_ui/BaseAnimationWrapper.h"

namespace Rerorod {

/// Plays a skeleton in the world.
class SkeletonAnimationWrapper : public BaseAnimationWrapper {
public:
    /// Stands still while no camera sees the object, whose rectangle must be as large as the animation.
    bool DisableWhenOffscreen = false;
    /// Shows one moment of the animation, like a picture.
    bool EnablePrecisePauseAtTime = false;
    float PrecisePauseTime = 0.5f;

    /// Whether there is a skeleton to play.
    bool IsAnimationStateActive() const { return static_cast<bool>(Animation()); }
    void SetupSortingLayer(Engine::SortingLayer layer, int32_t order);

    void OnStart() override;
    void OnFrame() override;

private:
    bool IsSeen() const;

    bool _wasDisabled = false;
};

}  // namespace Rerorod
