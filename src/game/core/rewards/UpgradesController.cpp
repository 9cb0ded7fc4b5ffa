#include "game/core/rewards/UpgradesController.h"

#include <utility>

#include "game/basics/ids/LevelId.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"
#include "runtime/Exception.h"

namespace Rerorod {

UpgradesController::UpgradesController(GameState& owner) : StateController(owner) {}
UpgradesController::~UpgradesController() = default;

void UpgradesController::PostLoad() {
    StateController::PostLoad();
    if (!std::exchange(_state->NeedToRefreshUpgradesAfterMigration, false)) return;
    UpgradeAllRestaurantsState& other =
        Owner.ProgressController->IsPrestigeRunning() ? _state->LinearUpgrades : _state->PrestigeUpgrades;
    other.RestaurantStatesByName.Clear();
}

UpgradeAllRestaurantsState& UpgradesController::CurrentState() const {
    return Owner.ProgressController->IsPrestigeRunning() ? _state->PrestigeUpgrades : _state->LinearUpgrades;
}

UpgradesRestaurantState& UpgradesController::Kitchen(const std::string& restaurantName) {
    UpgradesRestaurantState* kitchen = CurrentState().GetOrCreateState(restaurantName);
    if (!kitchen) throw Runtime::ArgumentException("Upgrades need the name of their kitchen");
    return *kitchen;
}

UpgradeState& UpgradesController::GetUpgradeState(const std::string& upgradeName,
                                                  const std::string& restaurantName) {
    return Kitchen(restaurantName).UpgradeStates[upgradeName];
}

int32_t UpgradesController::GetUpgradeLevel(const std::string& upgradeName, const LevelId& targetLevel) {
    if (upgradeName.empty() || !targetLevel.IsValid()) return 0;
    return Kitchen(targetLevel.RestaurantName()).UpgradeLevels.Get(upgradeName);
}

void UpgradesController::LevelUpUpgrade(const std::string& upgradeName, const std::string& restaurantName) {
    ++Kitchen(restaurantName).UpgradeLevels[upgradeName];
    GetUpgradeState(upgradeName, restaurantName) = {};
    Owner.Save(false);
}

void UpgradesController::ResetAllUpgrades(const std::string& restaurantName) {
    Kitchen(restaurantName).UpgradeLevels.Clear();
    Owner.Save(true);
}

int32_t UpgradesController::GetWatchedAdCount(const std::string& upgradeName,
                                              const std::string& restaurantName) {
    return GetUpgradeState(upgradeName, restaurantName).WatchedAdsForNextUpgrade;
}

void UpgradesController::SetWatchedAdCount(const std::string& upgradeName, const std::string& restaurantName,
                                           int32_t count) {
    GetUpgradeState(upgradeName, restaurantName).WatchedAdsForNextUpgrade = count;
    Owner.Save(false);
}

bool UpgradesController::IsShownUpgradeInRestaurant(const std::string& upgradeName,
                                                    const std::string& restaurantName) {
    return GetUpgradeState(upgradeName, restaurantName).IsShownUpgradeInRestaurant;
}

void UpgradesController::AddShownUpgradeInRestaurant(const std::string& upgradeName,
                                                     const std::string& restaurantName) {
    GetUpgradeState(upgradeName, restaurantName).IsShownUpgradeInRestaurant = true;
    Owner.Save(false);
}

void UpgradesController::ResetAllCurrentRestaurantStates() {
    CurrentState().RestaurantStatesByName.Clear();
}

}  // namespace Rerorod
