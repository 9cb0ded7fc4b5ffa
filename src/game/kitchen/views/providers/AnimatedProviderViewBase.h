#pragma once

#include <string>
#include <vector>

#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/kitchen/views/FoodProviderView.h"
#include "game/kitchen/views/effects/AnimationPause.h"

namespace Rerorod {

struct OnPauseChanged;

/// What the animated looks of a food provider share. Lists have an entry for each level of the provider's
/// upgrade.
class AnimatedProviderViewBase : public FoodProviderView {
public:
    /// That of its own object, unless set; only that one follows the game's pause.
    Engine::Ref<SkeletonAnimationWrapper> TargetAnimation;
    std::vector<std::string> LevelSkins;

protected:
    /// Before anything is drawn.
    void FindAnimation(const char* viewName);
    void UpdateSkin();

private:
    void OnGamePause(const OnPauseChanged& event);

    AnimationPause _pause;
};

}  // namespace Rerorod
