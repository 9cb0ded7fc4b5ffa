/*
 * Picks one view from a list by the current level of an upgrade and sets up the whole list against
 * the same provider, with the picked one enabled.
 */
#include "game/kitchen/views/providers/UpgradeDependentFoodProviderViewInitializer.h"

#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/places/FoodProvider.h"
#include "game/kitchen/views/ViewBases.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UpgradeDependentFoodProviderViewInitializer,
         "Rerorod.Kitchen.Views.UpgradeDependentFoodProviderViewInitializer") {
    type.base<BaseLevelComponent>();
    type.member("Upgrade", &UpgradeDependentFoodProviderViewInitializer::Upgrade);
    type.member("Provider", &UpgradeDependentFoodProviderViewInitializer::Provider);
    type.member("FoodProviderViews", &UpgradeDependentFoodProviderViewInitializer::FoodProviderViews);
}

void UpgradeDependentFoodProviderViewInitializer::Init(LevelStarter&) {
    const auto chosen = AtLevel(FoodProviderViews, CurrentUpgradeLevel(Upgrade.Name));
    // The test compares views, not positions, so a view listed for two levels is enabled at both.
    for (const auto& view : FoodProviderViews) view->Setup(view == chosen, *Provider);
}

}  // namespace Rerorod
