#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/basics/ids/LevelId.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

struct AliasInfo;
struct BalanceInfo;
struct FoodInfo;
struct GameLevelsConfig;
struct KitchenBalance;
struct LevelInfo;
struct MachineInfo;
struct UpgradeInfo;
struct UpgradeLevelInfo;

/// One level's view of its kitchen: what is unlocked there, how far upgrades should have come, and what
/// dishes cost then. Levels of the game and steps of upgrades are counted from 0. Records that it hands out
/// live as long as it does; null stands for what the kitchen does not have. Without a kitchen it has nothing.
class BalanceConfigProvider {
public:
    BalanceConfigProvider(const LevelId& targetLevel, std::shared_ptr<const KitchenBalance> kitchenBalance,
                          std::shared_ptr<const GameLevelsConfig> gameLevels,
                          std::shared_ptr<const Rerorod::BalanceInfo> balanceInfo);

    const LevelId& TargetLevel() const { return _targetLevel; }
    const LevelInfo* TargetLevelInfo() const;
    const std::shared_ptr<const Rerorod::BalanceInfo>& BalanceInfo() const { return _balanceInfo; }
    QL::TimeDelta SpawnBlockTime() const;

    const AliasInfo* GetAliasInfo(std::string_view aliasName) const;
    /// Names of the foods that the dish consists of.
    std::vector<std::string> GetFoodsForAlias(std::string_view aliasName) const;
    /// Names of the dishes that the food is a part of.
    std::vector<std::string> GetAllAliasesForFood(std::string_view foodName) const;
    /// Names of the dishes whose foods are all unlocked.
    std::vector<std::string> GetLevelActiveAliasNames() const;
    int32_t GetAliasPrice(std::string_view aliasName) const;

    const FoodInfo* GetFoodInfo(std::string_view foodName) const;
    bool IsFoodUnlocked(std::string_view foodName) const;
    int32_t GetFoodPrice(std::string_view foodName) const;
    /// The food that the upgrade improves.
    const FoodInfo* TryGetFoodForUpgrade(std::string_view upgradeName) const;

    const MachineInfo* GetMachineInfo(std::string_view machineName) const;
    /// Null while the machine is locked.
    const UpgradeLevelInfo* GetCurRecommendedMachineLevelInfo(std::string_view machineName) const;

    const UpgradeInfo* GetUpgradeInfo(std::string_view upgradeName) const;
    /// -1 when there is no such upgrade.
    int32_t GetTotalUpgradeLevels(std::string_view upgradeName) const;
    const UpgradeLevelInfo* GetUpgradeLevelInfo(std::string_view upgradeName, int32_t upgradeLevel) const;
    bool IsUpgradeUnlocked(std::string_view upgradeName) const;
    /// The step that players should have reached by the target level.
    const UpgradeLevelInfo* GetRecommendedUpgradeLevelInfo(std::string_view upgradeName) const;

    /// Names of the upgrades that have more than one step; then only of those that such a level unlocks, or
    /// from which on one of their later steps is recommended.
    std::vector<std::string> GetUpgradableUpgradeNames() const;
    std::vector<std::string> GetUnlockedUpgradesForLevel(int32_t levelIndex) const;
    std::vector<std::string> GetRecommendedUpgradesForLevel(int32_t levelIndex) const;

    /// Configs write "None" where an upgrade or a group is left out.
    static bool IsNoneParameter(std::string_view parameter);

private:
    LevelId _targetLevel;
    std::shared_ptr<const KitchenBalance> _episodeInfo;  // never null
    std::shared_ptr<const GameLevelsConfig> _episodeLevelsInfo;
    std::shared_ptr<const Rerorod::BalanceInfo> _balanceInfo;
};

}  // namespace Rerorod
