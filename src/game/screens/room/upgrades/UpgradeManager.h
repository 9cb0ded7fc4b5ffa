#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/basics/enums/KitchenEnums.h"
#include "game/basics/ids/LevelId.h"
#include "game/core/rewards/IUpgradeShop.h"
#include "game/core/state/BaseManager.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"

namespace Rerorod {

class StringModel;
struct UpdateProgress;
struct UpgradeInfo;
struct UpgradeLevelInfo;
struct UpgradesGroupInfo;
struct UpgradesInfo;

enum class UpgradeStatus : int32_t { FullyUpgraded, Available, MachineLocked, LevelLocked };

/// What a step costs, in coins.
struct UpgradePrice {
    int32_t PriceSoft = 0;
};

/// The shop of one kitchen's upgrades: what there is, how far the player has come with each, what the next
/// step costs, and buying it. Steps count from 0, the one that a player begins with. It follows the player
/// from level to level; what lasts is kept by the UpgradesController.
class UpgradeManager : public BaseManager, public IUpgradeShop {
public:
    /// Null for what the kitchen does not have.
    using Upgrade = std::shared_ptr<const UpgradeInfo>;
    using Step = std::shared_ptr<const UpgradeLevelInfo>;
    using Group = std::shared_ptr<const UpgradesGroupInfo>;

    explicit UpgradeManager(const LevelId& targetLevelId);
    void DeInit() override;

    // What there is
    std::vector<Upgrade> GetMainUpgradesInfo() const;
    /// The upgrades that stand for a whole group.
    std::vector<Upgrade> GetGroupedUpgrades() const;
    /// Single upgrades and those that stand for a group.
    std::vector<Upgrade> GetUpgradesInfo() const;
    static std::vector<Upgrade> GetUpgradesInfo(const std::string& episodeName);
    /// Those that the player can buy: a group stands for its members.
    std::vector<Upgrade> GetVisibleUpgradeInfos() const;
    Upgrade GetUpgradeInfo(const std::string& upgradeName) const;
    Upgrade GetUpgradeInfo(const StringModel& machine, bool forPlates) const;
    /// Empty for an unknown food.
    std::string GetFoodUpgrade(const std::string& foodName) const;
    bool IsFoodUpgrade(const std::string& upgradeName) const;
    static bool HasUpgradeLevels(const Upgrade& upgrade) { return GetMaxUpgradeLevel(upgrade) > 0; }

    Group GetGroupInfoForIndividualUpgrade(const std::string& upgradeName) const;
    bool IsGroupedUpgrade(const std::string& upgradeName) const {
        return GetGroupInfoForIndividualUpgrade(upgradeName) != nullptr;
    }
    Group GetGroupByName(const std::string& groupName) const;
    bool HasGroupWithName(const std::string& groupName) const { return GetGroupByName(groupName) != nullptr; }
    std::vector<Upgrade> GetGroupedUpgradesInfos(const std::string& groupName) const;

    // How far the player has come
    int32_t GetCurrentUpgradeLevel(const std::string& upgradeName) const;
    /// The next step to buy; one past the last when all are bought.
    int32_t GetNextUpgradeLevel(const std::string& upgradeName) const;
    static int32_t GetMaxUpgradeLevel(const Upgrade& upgrade);
    int32_t GetMaxUpgradeLevel(const std::string& upgradeName) const {
        return GetMaxUpgradeLevel(GetUpgradeInfo(upgradeName));
    }
    bool IsMaxUpgradeLevel(const std::string& upgradeName) const;
    /// The nearest step that there is.
    static Step GetUpgradeLevelInfo(const Upgrade& upgrade, int32_t level);
    Step GetCurrentUpgradeLevelInfo(const Upgrade& upgrade) const;
    Step GetCurrentUpgradeLevelInfo(const std::string& upgradeName) const {
        return GetCurrentUpgradeLevelInfo(GetUpgradeInfo(upgradeName));
    }
    Step GetCurrentUpgradeLevelInfo(const StringModel& food) const;
    Step GetNextUpgradeLevelInfo(const Upgrade& upgrade) const;
    static Step GetMaxUpgradeLevelInfo(const Upgrade& upgrade) {
        return GetUpgradeLevelInfo(upgrade, GetMaxUpgradeLevel(upgrade));
    }
    int32_t GetBoughtUpgradesCount() const override;
    bool IsAllUpgraded(UpgradesGroup group) const { return IsAllUpgraded(GetUpgradesInfo(), group); }
    bool IsAllUpgraded(const std::vector<Upgrade>& upgrades, UpgradesGroup group) const;

    // What is open, and what is advised
    bool IsUpgradeOpened(const Upgrade& upgrade) const {
        return IsUpgradeLevelUnlocked(upgrade, 0, _targetLevelId);
    }
    bool IsUpgradeOpened(const std::string& upgradeName) const {
        return IsUpgradeOpened(GetUpgradeInfo(upgradeName));
    }
    bool IsMachineOpened(const std::string& machineName) const;
    static bool IsUpgradeLevelUnlocked(const Upgrade& upgrade, int32_t level, const LevelId& levelId);
    UpgradeStatus GetUpgradeStatus(const Upgrade& upgrade) const;
    /// The level of the game after which the next step is advised; the largest number stands for never.
    int32_t GetRecommendationLevel(const Upgrade& upgrade) const;
    bool IsRecommended(const Upgrade& upgrade) const {
        return GetRecommendationLevel(upgrade) < _targetLevelId.LevelIndex;
    }
    bool IsRecommended(const Upgrade& upgrade, int32_t level, const LevelId& levelId) const;
    int32_t GetAvailableToBuyUpgradeLevelsCount(bool showOnlyRecommended) const override;
    std::vector<Step> GetAvailableToPurchaseUpgrades(bool checkForSoftBalance) const;
    bool IsShownUpgradeInRestaurant(const std::string& upgradeName) const;
    void AddShownUpgradeInRestaurant(const std::string& upgradeName);

    // What the next step costs: each video pays a share of it.
    int32_t GetUpgradePrice(const Upgrade& upgrade) const;
    int32_t GetAdUpgradePriceReduction(const std::string& upgradeName, int32_t adsAmount) const;
    bool CanShowAdUpgradeButton(const Upgrade& upgrade) const;
    int32_t GetNeededAdCountForUpgrade(const std::string& upgradeName) const;
    int32_t GetLimitedAdCountForUpgrade(const std::string& upgradeName) const;
    int32_t GetWatchedAdCount(const std::string& upgradeName) const;
    void IncrementAdWatchedCount(const std::string& upgradeName);
    /// Upgrades are there at once.
    static QL::TimeDelta GetDeliveryDuration(const Upgrade&) { return {}; }

    // Buying
    /// With `showWindows` a player who is short of coins is led to the shop.
    bool TryBuyUpgrade(const Upgrade& upgrade, int32_t price, bool showWindows);
    /// Takes an upgrade one step further, without paying; a group takes its members along.
    void PurchaseUpgrade(const Upgrade& upgrade);
    void UpgradeAllRecommendedOnce();
    void UpgradeAllToMaxAvailable();
    void ResetUpgrades();
    void ShowUpgradeWindow(std::function<void()> onCloseCallback);

    static Runtime::DateTime CurrentTime();

    bool IsUpgradeWindowShown = false;

private:
    std::shared_ptr<const UpgradesInfo> Config() const;
    int32_t GetNextGroupedUpgradeUnlockLevel(const Upgrade& upgrade) const;
    bool CheckGroup(const Upgrade& upgrade, UpgradesGroup group) const;
    void OnUpdateProgress(const UpdateProgress& event);

    LevelId _targetLevelId;
};

}  // namespace Rerorod
