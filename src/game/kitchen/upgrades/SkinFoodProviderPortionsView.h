#pragma once

#include <string>
#include <vector>

#include "game/basics/ids/KitchenModels.h"
#include "game/kitchen/views/FoodProviderView.h"

namespace Rerorod {

class SkeletonAnimationWrapper;

/// Shows by a skeleton's skin how many portions a provider holds.
class SkinFoodProviderPortionsView : public FoodProviderView {
public:
    UpgradeModel Upgrade;
    Engine::Ref<SkeletonAnimationWrapper> AnimationWrapper;
    std::string EmptySkinName = "default";
    /// For one portion, for two, and so on.
    std::vector<std::string> LevelSkins;
    /// The animations of a tap, for each level of the upgrade.
    std::vector<std::string> LevelAnimations;

    void Setup(bool enable, FoodProvider& provider) override;

private:
    void UpdateAppearance() override {}
    void UpdatePortions(FoodProvider* provider);
    void OnTap(FoodProvider* provider);
};

}  // namespace Rerorod
