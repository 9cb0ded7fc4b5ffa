/*
 * Answers questions about a kitchen as it stands at one target level, by searching config records
 * and measuring the level's index against the numbers in them. Foods and machines lead through
 * UpgradeNameOf to an upgrade, whose steps hold the unlock levels, recommendation levels and food
 * prices; what is said of a dish follows from its foods. The constructor sets the records once and
 * the methods only read them. A failed search for an upgrade is logged, while the plain getters
 * for foods, machines and aliases return null quietly.
 */
#include "game/core/levels/BalanceConfigProvider.h"

#include "game/basics/RerorodLogTag.h"
#include "game/config/ConfigUtils.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/config/levels/GameLevelsConfig.h"

namespace Rerorod {

// Keeps the order of the records and copies their names, so the result does not depend on the
// provider's life.
template <class Record, class Condition>
static std::vector<std::string> NamesWhere(const std::vector<Record>& records, const Condition& condition) {
    std::vector<std::string> names;
    for (const Record& record : records) {
        if (condition(record)) names.push_back(record.Name);
    }
    return names;
}

/// What improves a food or a machine: the upgrade that it names, or else the one that bears its name.
template <class Record>
static const std::string& UpgradeNameOf(const Record& record) {
    // A food "Bun" whose Upgrade is empty or "None" leads to the upgrade "Bun"; with "Grill"
    // there, it leads to "Grill". The result refers into the record, which therefore has to
    // outlive it.
    return BalanceConfigProvider::IsNoneParameter(record.Upgrade) ? record.Name : record.Upgrade;
}

BalanceConfigProvider::BalanceConfigProvider(const LevelId& targetLevel,
                                             std::shared_ptr<const KitchenBalance> kitchenBalance,
                                             std::shared_ptr<const GameLevelsConfig> gameLevels,
                                             std::shared_ptr<const Rerorod::BalanceInfo> balanceInfo)
    : _targetLevel(targetLevel) {
    // An invalid level is only reported and construction goes on; TargetLevelInfo then returns
    // null.
    if (!targetLevel.IsValid()) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Autobalance,
                                  "BalanceConfigProvider.Ctor: input level '{0}' is invalid", targetLevel);
    }
    if (!kitchenBalance) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Autobalance,
                                  "BalanceConfigProvider.Ctor: Kitchen balance for level  '{0}' is null",
                                  targetLevel);
        // The empty kitchen lets the methods use _episodeInfo without a null check. The levels and
        // the balance stay null on this path, even if they were passed in.
        _episodeInfo = std::make_shared<const KitchenBalance>();
        return;
    }
    _episodeInfo = std::move(kitchenBalance);
    _episodeLevelsInfo = std::move(gameLevels);
    _balanceInfo = std::move(balanceInfo);
}

const LevelInfo* BalanceConfigProvider::TargetLevelInfo() const {
    if (!_episodeLevelsInfo || !_targetLevel.IsValid()) return nullptr;
    return FindAt(_episodeLevelsInfo->KitchenLevelInfo.Levels, _targetLevel.LevelIndex);
}

QL::TimeDelta BalanceConfigProvider::SpawnBlockTime() const {
    return _episodeInfo->SpawnBlockTime;
}

const AliasInfo* BalanceConfigProvider::GetAliasInfo(std::string_view aliasName) const {
    return FindByName(_episodeInfo->Aliases, aliasName);
}

std::vector<std::string> BalanceConfigProvider::GetFoodsForAlias(std::string_view aliasName) const {
    const AliasInfo* alias = GetAliasInfo(aliasName);
    if (!alias) return {};
    return NamesWhere(alias->Foods, [](const AliasFoodIngredient&) { return true; });
}

std::vector<std::string> BalanceConfigProvider::GetAllAliasesForFood(std::string_view foodName) const {
    return NamesWhere(_episodeInfo->Aliases,
                      [&](const AliasInfo& alias) { return FindByName(alias.Foods, foodName) != nullptr; });
}

std::vector<std::string> BalanceConfigProvider::GetLevelActiveAliasNames() const {
    return NamesWhere(_episodeInfo->Aliases, [this](const AliasInfo& alias) {
        for (const AliasFoodIngredient& food : alias.Foods) {
            // One locked food, or one that the kitchen does not know, rules the dish out.
            if (!IsFoodUnlocked(food.Name)) return false;
        }
        // A dish without foods passes the loop untouched and has to be ruled out here.
        return !alias.Foods.empty();
    });
}

int32_t BalanceConfigProvider::GetAliasPrice(std::string_view aliasName) const {
    const AliasInfo* alias = GetAliasInfo(aliasName);
    if (!alias) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Autobalance,
                                  "BalanceConfigProvider.GetAliasPrice: Can't get aliasInfo for alias  '{0}'",
                                  aliasName);
        return 0;
    }
    int32_t price = 0;
    // A food without a price logs its own error and adds 0, so the sum can be partial: 5, 3 and a
    // missing price give 8. A food that is listed twice counts twice.
    for (const AliasFoodIngredient& food : alias->Foods) price += GetFoodPrice(food.Name);
    return price;
}

const FoodInfo* BalanceConfigProvider::GetFoodInfo(std::string_view foodName) const {
    return FindByName(_episodeInfo->Foods, foodName);
}

bool BalanceConfigProvider::IsFoodUnlocked(std::string_view foodName) const {
    const FoodInfo* food = GetFoodInfo(foodName);
    // A food whose upgrade cannot be found counts as locked, and GetUpgradeInfo logs it.
    return food && IsUpgradeUnlocked(UpgradeNameOf(*food));
}

int32_t BalanceConfigProvider::GetFoodPrice(std::string_view foodName) const {
    const FoodInfo* food = GetFoodInfo(foodName);
    // The price belongs to the recommended step, not to the food itself. Nothing here asks whether
    // the food is unlocked, so a locked one has a price too.
    if (const UpgradeLevelInfo* level = food ? GetRecommendedUpgradeLevelInfo(UpgradeNameOf(*food)) : nullptr)
        return level->FoodPrice;
    QL::Log::TraceErrorFormat(
        RerorodLogTag::Autobalance,
        "BalanceConfigProvider.GetFoodPrice: Can't get upgradeLevelInfo for food  '{0}'", foodName);
    return 0;
}

const FoodInfo* BalanceConfigProvider::TryGetFoodForUpgrade(std::string_view upgradeName) const {
    for (const FoodInfo& food : _episodeInfo->Foods) {
        // Uses the same rule that leads from a food to its upgrade, so foods that name no upgrade
        // are found by their own name. When several foods share an upgrade, the first is returned.
        if (UpgradeNameOf(food) == upgradeName) return &food;
    }
    return nullptr;
}

const MachineInfo* BalanceConfigProvider::GetMachineInfo(std::string_view machineName) const {
    return FindByName(_episodeInfo->Machines, machineName);
}

const UpgradeLevelInfo* BalanceConfigProvider::GetCurRecommendedMachineLevelInfo(
    std::string_view machineName) const {
    const MachineInfo* machine = GetMachineInfo(machineName);
    if (!machine) return nullptr;
    const std::string& upgrade = UpgradeNameOf(*machine);
    // The unlock check has to come first, because GetRecommendedUpgradeLevelInfo falls back to
    // step 0 even for a locked upgrade.
    return IsUpgradeUnlocked(upgrade) ? GetRecommendedUpgradeLevelInfo(upgrade) : nullptr;
}

const UpgradeInfo* BalanceConfigProvider::GetUpgradeInfo(std::string_view upgradeName) const {
    const UpgradeInfo* upgrade = _episodeInfo->UpgradesInfo.GetUpgradeByName(upgradeName);
    if (!upgrade) {
        QL::Log::TraceErrorFormat(
            RerorodLogTag::Autobalance,
            "BalanceConfigProvider.GetUpgradeInfo: Can't get UpgradeInfo for name '{0}'", upgradeName);
    }
    return upgrade;
}

int32_t BalanceConfigProvider::GetTotalUpgradeLevels(std::string_view upgradeName) const {
    const UpgradeInfo* upgrade = GetUpgradeInfo(upgradeName);
    // An upgrade that exists but has no steps gives 0, which keeps it apart from a missing one.
    return upgrade ? static_cast<int32_t>(upgrade->Levels.size()) : -1;
}

const UpgradeLevelInfo* BalanceConfigProvider::GetUpgradeLevelInfo(std::string_view upgradeName,
                                                                   int32_t upgradeLevel) const {
    const UpgradeInfo* upgrade = GetUpgradeInfo(upgradeName);
    if (!upgrade) return nullptr;
    const UpgradeLevelInfo* level = FindAt(upgrade->Levels, upgradeLevel);
    if (!level) {
        QL::Log::TraceErrorFormat(
            RerorodLogTag::Autobalance,
            "BalanceConfigProvider.GetUpgradeLevelInfo: Invalid upgrade level '{0}' for upgrade '{1}'",
            upgradeLevel, upgradeName);
    }
    return level;
}

bool BalanceConfigProvider::IsUpgradeUnlocked(std::string_view upgradeName) const {
    const UpgradeInfo* upgrade = GetUpgradeInfo(upgradeName);
    // Only the first step's UnlockLevel counts, and that level is included: with 4 there, target 3
    // is locked and target 4 is not. The check for empty must precede front().
    return upgrade && !upgrade->Levels.empty() &&
           _targetLevel.LevelIndex >= upgrade->Levels.front().UnlockLevel;
}

const UpgradeLevelInfo* BalanceConfigProvider::GetRecommendedUpgradeLevelInfo(
    std::string_view upgradeName) const {
    const UpgradeInfo* upgrade = GetUpgradeInfo(upgradeName);
    if (!upgrade || upgrade->Levels.empty()) return nullptr;
    // Step 0 is the fallback when no later step applies, so its own RecommendationLevel is not
    // read.
    size_t recommended = 0;
    for (size_t i = 1; i < upgrade->Levels.size(); ++i) {
        const int32_t from = upgrade->Levels[i].RecommendationLevel;
        // A step marked -1 is passed over, but the steps after it are still looked at.
        if (from == -1) continue;
        // Stopping here relies on recommendation levels that rise from step to step. With target 5
        // and the levels 0, 3, -1, 8, step 1 is taken, step 2 is skipped and step 3 ends the
        // search, so step 1 is returned.
        if (from > _targetLevel.LevelIndex) break;
        recommended = i;
    }
    return &upgrade->Levels[recommended];
}

std::vector<std::string> BalanceConfigProvider::GetUpgradableUpgradeNames() const {
    return NamesWhere(_episodeInfo->UpgradesInfo.Upgrades,
                      [](const UpgradeInfo& upgrade) { return upgrade.Levels.size() > 1; });
}

std::vector<std::string> BalanceConfigProvider::GetUnlockedUpgradesForLevel(int32_t levelIndex) const {
    return NamesWhere(_episodeInfo->UpgradesInfo.Upgrades, [levelIndex](const UpgradeInfo& upgrade) {
        // Equality picks what this very level unlocks, where IsUpgradeUnlocked also accepts
        // earlier unlocks. The level is the argument, not the provider's target.
        return upgrade.Levels.size() > 1 && upgrade.Levels.front().UnlockLevel == levelIndex;
    });
}

std::vector<std::string> BalanceConfigProvider::GetRecommendedUpgradesForLevel(int32_t levelIndex) const {
    return NamesWhere(_episodeInfo->UpgradesInfo.Upgrades, [levelIndex](const UpgradeInfo& upgrade) {
        // Step 0 is left out, as in GetRecommendedUpgradeLevelInfo. The first match ends the
        // search, so an upgrade is named once even if two of its steps carry this level.
        for (size_t i = 1; i < upgrade.Levels.size(); ++i) {
            if (upgrade.Levels[i].RecommendationLevel == levelIndex) return true;
        }
        return false;
    });
}

bool BalanceConfigProvider::IsNoneParameter(std::string_view parameter) {
    return parameter.empty() || parameter == FoodInfo::NoneString;
}

}  // namespace Rerorod
