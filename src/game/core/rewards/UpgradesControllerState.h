#pragma once

#include <string>

#include "game/core/state/BaseState.h"
#include "game/core/state/RestaurantDependentState.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

struct UpgradeState {
    bool IsShownUpgradeInRestaurant = false;
    int32_t WatchedAdsForNextUpgrade = 0;
};

struct UpgradesRestaurantState {
    Runtime::OrderedMap<std::string, int32_t> UpgradeLevels;  // both by the upgrade's name
    Runtime::OrderedMap<std::string, UpgradeState> UpgradeStates;
};

struct UpgradeAllRestaurantsState : RestaurantDependentState<UpgradesRestaurantState> {};

struct UpgradesControllerState : BaseState {
    int32_t CfgVer() const override { return 1; }

    UpgradeAllRestaurantsState LinearUpgrades;
    UpgradeAllRestaurantsState PrestigeUpgrades;
    bool NeedToRefreshUpgradesAfterMigration = false;
};

}  // namespace Rerorod
