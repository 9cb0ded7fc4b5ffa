#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/providers/AnimatedProviderViewBase.h"

namespace Rerorod {

/// A food provider that plays its animation once whenever food is asked for.
class AnimationFoodProviderView : public AnimatedProviderViewBase {
public:
    std::vector<std::string> LevelAnimations;
    bool PlayOnStart = false;

    void Setup(bool enable, FoodProvider& provider) override;

private:
    void UpdateAppearance() override;
    void OnFoodProvideAttempted(FoodProvider* provider) override;
};

}  // namespace Rerorod
