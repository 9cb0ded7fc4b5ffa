#pragma once

#include <utility>

#include "game/common_ui/BaseAnimationWrapper.h"

namespace Rerorod {

/// Passes the game's pause on to an animation. One that stood still before stays so afterwards.
class AnimationPause {
public:
    void Set(BaseAnimationWrapper& animation, bool isPaused) {
        const bool stoodStill =
            std::exchange(_wasPausedBefore, isPaused && animation.Animation()->TimeScale == 0);
        animation.SetupPause(isPaused || stoodStill);
    }

private:
    bool _wasPausedBefore = false;
};

}  // namespace Rerorod
