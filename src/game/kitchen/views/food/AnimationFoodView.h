#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/ViewBases.h"
#include "game/kitchen/views/food/AnimatedViewBase.h"

namespace Rerorod {

/// A food by itself, animated. Lists have an entry for each level of the food's upgrade.
class AnimationFoodView : public AnimatedViewBase<IFoodViewBase> {
public:
    std::vector<std::string> Animations;
    std::vector<std::string> Skins;
    std::vector<Engine::Vector2> Offsets;
    bool FlipX = false;
    float Scale = 1;
    /// On a place that cooks it shows its last frame at once, as it does in flight.
    bool CompleteIfRerorod = true;
    /// The two upgrades below choose animation and skin, and not the food's own.
    bool UseCustomUpgrades = false;
    UpgradeModel UpgradeAnimations;
    UpgradeModel UpgradeSkins;

    void ShowFood(FoodController& food) override;
    void ShowFoodInOrder(FoodController&, float, float) override {}
    void SetupOrderInLayer(Engine::SortingLayer layer, int32_t startIndex) override;

private:
    std::string ComponentName() const override { return "AnimationFoodView"; }
    int32_t LevelFor(const UpgradeModel& customUpgrade) const;
};

}  // namespace Rerorod
