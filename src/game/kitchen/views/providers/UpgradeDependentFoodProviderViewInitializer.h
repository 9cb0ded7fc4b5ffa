#pragma once

#include <vector>

#include "game/basics/ids/KitchenModels.h"
#include "game/kitchen/views/FoodProviderView.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

/// Gives a provider the view of an upgrade's level, and hides the others.
class UpgradeDependentFoodProviderViewInitializer : public BaseLevelComponent {
public:
    UpgradeModel Upgrade;
    Engine::Ref<FoodProvider> Provider;
    std::vector<Engine::Ref<FoodProviderView>> FoodProviderViews;

    void Init(LevelStarter&) override;
};

}  // namespace Rerorod
