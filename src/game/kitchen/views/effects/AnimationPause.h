#pragma once

#include <utility>

#include "game/common_ui/BaseAnimationWrapper.h"

namespace Rerorod {

/// Passes the game's pause on to an animation. One that stood still before stays so afterwards.
class AnimationPause {
public:
    void Set(BaseAnimationWrapper& animation, bool isPaused) {
        // A pause is announced anew when one of several windows closes. By then it has stopped the animation.
        const bool isNew = !std::exchange(_isPaused, isPaused);
        if (isPaused) _wasPausedBefore = animation.Animation()->TimeScale == 0 && (isNew || _wasPausedBefore);
        animation.SetupPause(isPaused || std::exchange(_wasPausedBefore, false));
    }

private:
    bool _isPaused = false;
    bool _wasPausedBefore = false;
};

}  // namespace Rerorod
