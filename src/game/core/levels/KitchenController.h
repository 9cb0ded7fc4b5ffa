#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/basics/enums/LevelEnums.h"
#include "game/core/state/StateController.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class BalanceConfigProvider;
class DefsController;
class IKitchenConfigProvider;

struct AliasInfo;
struct FoodInfo;
struct GameLevelsConfig;
struct KitchenBalance;
struct LevelId;
struct LevelInfo;
struct MachineInfo;
struct UpgradeInfo;
struct UpgradesInfo;

/// Answers what a kitchen offers, in which levels and with which upgrades, by the level that is played there
/// or by the kitchen's name. Each level type has a provider of its own that reads the kitchens' configs;
/// types without one have no kitchens. What is not there is null, and in the log.
class KitchenController : public StateController<BaseState> {
public:
    KitchenController(GameState& owner, DefsController& defsController);
    ~KitchenController() override;

    void Init() override;
    void PostLoad() override;
    void TryRefreshConfig() override { ReloadCurrentConfig(); }
    void ReloadCurrentConfig();

    void SetProvider(LevelHandlerType type, std::shared_ptr<IKitchenConfigProvider> provider);
    std::shared_ptr<IKitchenConfigProvider> GetProviderByType(LevelHandlerType type) const;

    std::shared_ptr<const KitchenBalance> TryGetKitchenConfig(const std::string& restaurantName,
                                                              LevelHandlerType handlerType) const;
    std::shared_ptr<const KitchenBalance> TryGetKitchenConfig(const LevelId& levelId) const;
    std::shared_ptr<const GameLevelsConfig> TryGetKitchenLevelsConfig(const std::string& restaurantName,
                                                                      LevelHandlerType handlerType) const;
    std::shared_ptr<const GameLevelsConfig> TryGetKitchenLevelsConfig(const LevelId& levelId) const;

    // The kitchen of the regular levels.
    std::shared_ptr<const KitchenBalance> TryGetEpisodeConfig(const std::string& episodeName) const;
    std::shared_ptr<const GameLevelsConfig> TryGetEpisodeLevelsConfig(const std::string& episodeName) const;
    int32_t GetLevelsAmount(const std::string& episodeName) const;

    std::shared_ptr<const LevelInfo> GetLevelInfoById(const LevelId& levelId) const;
    /// The level's balance with all that the rules of the kitchen ask about it.
    BalanceConfigProvider GetBalanceConfigProvider(const LevelId& level) const;

    std::shared_ptr<const std::vector<AliasInfo>> GetAliasInfos(const LevelId& levelId) const;
    bool IsNeedToCheckAddonsInOrder(const LevelId& levelId) const;

    std::shared_ptr<const std::vector<FoodInfo>> GetFoodInfos(const LevelId& targetLevel) const;
    std::shared_ptr<const FoodInfo> GetFoodInfo(const std::string& foodName,
                                                const LevelId& targetLevel) const;
    bool IsAddonFood(const LevelId& level, const std::string& foodName) const;

    std::shared_ptr<const std::vector<MachineInfo>> GetMachinesInfo(const LevelId& targetLevel) const;
    std::shared_ptr<const MachineInfo> GetMachineInfo(const std::string& machineName,
                                                      const LevelId& targetLevel) const;

    std::shared_ptr<const UpgradesInfo> GetUpgradesInfo(const LevelId& targetLevel) const;
    /// The upgrades that have more than one step.
    std::vector<UpgradeInfo> GetUpgradableUpgrades(const LevelId& targetLevel) const;
    /// The last step, counted from 0, that players should have by that level; -1 when there is none.
    int32_t GetUpgradeLevel(const std::string& upgradeName, const LevelId& levelId) const;

private:
    /// A part of the level's kitchen; an invalid id is logged with the message, whose {0} it fills.
    template <class Part>
    std::shared_ptr<const Part> GetPart(const LevelId& levelId, Part KitchenBalance::* part,
                                        std::string_view invalidMessage) const;

    Runtime::OrderedMap<LevelHandlerType, std::shared_ptr<IKitchenConfigProvider>> _configProviders;
    DefsController& _defsController;
};

}  // namespace Rerorod
