#include "game/core/rewards/UpgradesControllerState.h"

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UpgradeState, "Rerorod.Core.Controller.State.UpgradeState") {
    type.member("IsShownUpgradeInRestaurant", &UpgradeState::IsShownUpgradeInRestaurant);
    type.member("WatchedAdsForNextUpgrade", &UpgradeState::WatchedAdsForNextUpgrade);
}

DESCRIBE(UpgradesRestaurantState, "Rerorod.Core.Controller.State.UpgradesRestaurantState") {
    type.member("UpgradeLevels", &UpgradesRestaurantState::UpgradeLevels);
    type.member("UpgradeStates", &UpgradesRestaurantState::UpgradeStates);
}

DESCRIBE(UpgradeAllRestaurantsState, "Rerorod.Core.Controller.State.UpgradeAllRestaurantsState") {
    type.base<BaseState>();
    type.member("RestaurantStatesByName", &UpgradeAllRestaurantsState::RestaurantStatesByName);
}

DESCRIBE(UpgradesControllerState, "Rerorod.Core.Controller.State.UpgradesControllerState") {
    using State = UpgradesControllerState;
    type.base<BaseState>();
    type.member("LinearUpgrades", &State::LinearUpgrades);
    type.member("PrestigeUpgrades", &State::PrestigeUpgrades);
    type.member("NeedToRefreshUpgradesAfterMigration", &State::NeedToRefreshUpgradesAfterMigration);
    type.property("CfgVer", &State::CfgVer).note(QL::JsonName{"cfg_ver"});
}

}  // namespace Rerorod
