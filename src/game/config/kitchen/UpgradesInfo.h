#pragma once

#include <string>
#include <vector>

#include "game/basics/enums/KitchenEnums.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

/// One step of an upgrade: when and for how much it can be had, and what the kitchen does from then on.
/// Levels of the game are counted from 0 here.
struct UpgradeLevelInfo {
    int32_t UnlockLevel = -1;
    int32_t PriceSoft = 0;
    int32_t RecommendationLevel = -1;
    int32_t FoodPrice = 0;
    int32_t NeededAdsForUpgrade = 0;  // watched ads that cover the price; 0: it cannot be had for ads
    int32_t AdUpgradeLimit = 0;       // 0: no limit
    QL::TimeDelta RerorodTime;
    QL::TimeDelta OvercookTime;
    int32_t Portions = 0;
};

/// What improves a food or a machine, step by step.
struct UpgradeInfo {
    std::string Name = "None";
    std::vector<UpgradeLevelInfo> Levels;

    /// Whether it makes the kitchen faster or larger, rather than dishes dearer.
    bool IsEfficiencyUpgrade() const;
    /// The name, and the class of each step.
    std::string ToString() const;
};

/// Upgrades that the shop of the kitchen shows as one.
struct UpgradesGroupInfo {
    std::vector<std::string> GroupedUpgrades;
    Rerorod::UpgradeInfo UpgradeInfo;
};

/// All upgrades of a kitchen.
struct UpgradesInfo {
    std::vector<UpgradesGroupInfo> Groups;
    std::vector<UpgradeInfo> Upgrades;

    /// Null when there is none of that name.
    const UpgradeInfo* GetUpgradeByName(std::string_view name) const;
};

/// The step that an upgrade has reached in one level.
struct LevelUpgradeInfo {
    std::string Name;
    int32_t Level = -1;
};

struct UpgradeEmotionInfo {
    std::string Type;
};

/// How the characters of the kitchen comment on the player's upgrades.
struct UpgradeDialogInfo {
    UpgradeDialogEventType Event = UpgradeDialogEventType::RecommendedTabClick;
    std::string UpgradeItem;
    std::vector<UpgradeEmotionInfo> Emotions;
};

}  // namespace Rerorod
