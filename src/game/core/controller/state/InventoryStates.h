#pragma once

#include <string>
#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/state/RestaurantDependentState.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedSet.h"

/// What the player owns: boosters, lives, currencies, upgrades, and rewards that wait to be collected.
namespace Rerorod {

struct EndlessBoosterState {
    Runtime::DateTime EndTime;
    Runtime::TimeSpan PendingDuration;  // granted, but not yet running
};

struct BoostersControllerState : BaseState {
    int32_t CfgVer() const override { return 1; }

    Runtime::OrderedSet<BoosterType> PreLevelTutorialBoosters;
    Runtime::OrderedMap<BoosterType, int32_t> BoostersPartsAmount;
    Runtime::OrderedMap<BoosterType, EndlessBoosterState> EndlessBoostersState;
    Runtime::OrderedSet<BoosterType> UnlockedBoosters;
    int32_t UsedPostLevelBoosters = 0;
    int32_t TotalSpentForBooster = 0;  // soft currency
};

struct RandomBoosterState : BaseState {
    std::vector<BoosterType> SelectedAdPreLevelBoosts;  // in the order in which they were earned
};

struct EnergyControllerState : BaseState {
    bool FirstDelivery = false;  // the starting lives have been granted
    int32_t EnergyAmount = 0;
    int32_t RestoredLivesInRow = 0;
    Runtime::DateTime DeliveryTime;
    Runtime::DateTime EndlessEnergyTime;
};

struct CurrencyControllerState : BaseState {
    int32_t CfgVer() const override { return 1; }

    Runtime::OrderedMap<CurrencyType, int32_t> Currencies;
    bool IsMigrated050 = false;  // prices became ten times what they were, and so did the player's coins
};

struct PendingReward {
    std::vector<RewardItemInfo> RewardItemInfos;
    std::string Source = "unknown";
};

struct RewardsControllerState : BaseState {
    std::vector<PendingReward> PendingRewards;
    std::vector<PendingReward> PurchasesRewards;
    std::vector<PendingReward> BrainCloudCompensationRewards;
};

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

struct CompensationsControllerState : BaseState {
    int32_t CfgVer() const override { return 0; }

    std::vector<std::string> ReceivedCompensationEntityIds;
};

}  // namespace Rerorod
