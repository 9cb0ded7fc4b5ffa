#pragma once

#include <cstdint>
#include <string>

#include "game/core/rewards/UpgradesControllerState.h"
#include "game/core/state/StateController.h"
#include "runtime/DateTime.h"

namespace Rerorod {

class GameState;
struct LevelId;
struct UpgradesControllerState;

/// Remembers which upgrades the player has bought in each kitchen, and the videos watched towards the next
/// one. Prestige rounds have a set of their own, which begins empty.
class UpgradesController : public StateController<UpgradesControllerState> {
public:
    explicit UpgradesController(GameState& owner);
    ~UpgradesController() override;

    /// The level of the upgrade in that level's kitchen; 0 for what was never bought.
    int32_t GetUpgradeLevel(const std::string& upgradeName, const LevelId& targetLevel);
    /// The count of videos begins anew, and the upgrade is news again.
    void LevelUpUpgrade(const std::string& upgradeName, const std::string& restaurantName);
    void ResetAllUpgrades(const std::string& restaurantName);

    int32_t GetWatchedAdCount(const std::string& upgradeName, const std::string& restaurantName);
    void SetWatchedAdCount(const std::string& upgradeName, const std::string& restaurantName, int32_t count);
    bool IsShownUpgradeInRestaurant(const std::string& upgradeName, const std::string& restaurantName);
    void AddShownUpgradeInRestaurant(const std::string& upgradeName, const std::string& restaurantName);
    /// Throws an ArgumentException for a kitchen without a name.
    UpgradeState& GetUpgradeState(const std::string& upgradeName, const std::string& restaurantName);
    void ResetAllCurrentRestaurantStates();

    void PostLoad() override;

    Runtime::DateTime LastUpgradeAutoshowTime;

private:
    UpgradeAllRestaurantsState& CurrentState() const;
    UpgradesRestaurantState& Kitchen(const std::string& restaurantName);
};

}  // namespace Rerorod
