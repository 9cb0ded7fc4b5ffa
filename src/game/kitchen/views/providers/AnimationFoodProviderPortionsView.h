#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/providers/AnimatedProviderViewBase.h"

namespace Rerorod {

struct PortionsAnimsInfo {
    /// Each shows a portion being taken, and ends with as many left as its place in the list says.
    std::vector<std::string> PortionsAnimations;
};

/// A food provider that shows how many portions are left.
class AnimationFoodProviderPortionsView : public AnimatedProviderViewBase {
public:
    std::vector<PortionsAnimsInfo> LevelAnimations;
    /// Portions that arrive are there at once.
    bool StartPaused = true;

    void Setup(bool enable, FoodProvider& provider) override;

private:
    void UpdateAppearance() override;
    void UpdatePortionAnim(bool startPaused);
    void OnFoodProvided(FoodProvider*);
    void OnFoodReceived(FoodProvider*) { UpdatePortionAnim(StartPaused); }

    std::vector<std::string> _portionsAnims;
    int32_t _portionsAmount = -1;
};

}  // namespace Rerorod
