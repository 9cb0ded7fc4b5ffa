/*
 * Answers questions about kitchens, their food, machines, upgrades and levels, by handing each to
 * the config provider registered for the level type. Providers must be set with SetProvider before
 * anything can be found; a type without one is logged and gives null. Requests by LevelId check
 * the id, then use its restaurant name and type, and most details are taken from the
 * KitchenBalance through GetPart. The controller keeps no configs itself: the providers do, and
 * ReloadCurrentConfig makes them forget.
 */
#include "game/core/levels/KitchenController.h"

#include "game/basics/RerorodLogTag.h"
#include "game/config/ConfigUtils.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/BalanceConfigProvider.h"
#include "game/core/levels/KitchenConfigProvider.h"
#include "game/core/state/DefsController.h"

namespace Rerorod {

template <class... Args>
static void TraceError(std::string_view pattern, const Args&... args) {
    QL::Log::TraceErrorFormat(RerorodLogTag::State, pattern, args...);
}

KitchenController::KitchenController(GameState& owner, DefsController& defsController)
    : StateController(owner), _defsController(defsController) {}

KitchenController::~KitchenController() = default;

void KitchenController::Init() {
    StateController::Init();
    ReloadCurrentConfig();
}

void KitchenController::PostLoad() {
    StateController::PostLoad();
    // Drops what was read since Init, because a provider may choose its configs by the game state,
    // as NormalKitchenConfigProvider does by the prestige round.
    ReloadCurrentConfig();
}

void KitchenController::ReloadCurrentConfig() {
    // Providers are called without a check, so none of them may be null. Configs handed out
    // earlier stay alive with their holders.
    for (const auto& [type, provider] : _configProviders) provider->ReloadConfigs();
}

// Replaces an earlier provider of the type. Nothing is reloaded here, so the new one answers with
// whatever it already holds.
void KitchenController::SetProvider(LevelHandlerType type, std::shared_ptr<IKitchenConfigProvider> provider) {
    _configProviders[type] = std::move(provider);
}

// The lookups below turn a null from here into a null of their own, so the log line is what tells
// a missing provider from a missing kitchen.
std::shared_ptr<IKitchenConfigProvider> KitchenController::GetProviderByType(LevelHandlerType type) const {
    if (const auto* provider = _configProviders.Find(type)) return *provider;
    TraceError("KitchenController.GetProviderByType: cannot find provider for type '{0}'", type);
    return nullptr;
}

std::shared_ptr<const KitchenBalance> KitchenController::TryGetKitchenConfig(
    const std::string& restaurantName, LevelHandlerType handlerType) const {
    const auto provider = GetProviderByType(handlerType);
    return provider ? provider->TryGetConfig(restaurantName) : nullptr;
}

std::shared_ptr<const KitchenBalance> KitchenController::TryGetKitchenConfig(const LevelId& levelId) const {
    // The id is checked before its restaurant name is asked for, and an invalid one never reaches
    // a provider.
    if (!LevelId::CheckLevelValid(levelId, true)) return nullptr;
    return TryGetKitchenConfig(levelId.RestaurantName(), levelId.LevelType);
}

std::shared_ptr<const GameLevelsConfig> KitchenController::TryGetKitchenLevelsConfig(
    const std::string& restaurantName, LevelHandlerType handlerType) const {
    const auto provider = GetProviderByType(handlerType);
    return provider ? provider->TryGetLevelsConfig(restaurantName) : nullptr;
}

std::shared_ptr<const GameLevelsConfig> KitchenController::TryGetKitchenLevelsConfig(
    const LevelId& levelId) const {
    if (!LevelId::CheckLevelValid(levelId, true)) return nullptr;
    return TryGetKitchenLevelsConfig(levelId.RestaurantName(), levelId.LevelType);
}

/// What `find` knows under the episode's name; the log names the operation that asked in vain.
template <class Find>
static auto FindEpisode(std::string_view operation, const std::string& episodeName, const Find& find)
    -> decltype(find()) {
    if (episodeName.empty()) {
        TraceError("KitchenController.{0}: episode name is null or empty", operation);
        // The return type is spelled out in the signature because this null and the config below
        // would otherwise be deduced as different types.
        return nullptr;
    }
    auto config = find();
    if (!config) {
        TraceError("KitchenController.{0}: can't get episode info by name {1} : episode not found", operation,
                   episodeName);
    }
    return config;
}

std::shared_ptr<const KitchenBalance> KitchenController::TryGetEpisodeConfig(
    const std::string& episodeName) const {
    // An episode's name serves as a kitchen name, and the regular provider is the one asked,
    // whatever type of level is being played.
    return FindEpisode("TryGetEpisodeConfig", episodeName,
                       [&] { return TryGetKitchenConfig(episodeName, LevelHandlerType::Regular); });
}

std::shared_ptr<const GameLevelsConfig> KitchenController::TryGetEpisodeLevelsConfig(
    const std::string& episodeName) const {
    return FindEpisode("TryGetEpisodeLevelsConfig", episodeName,
                       [&] { return TryGetKitchenLevelsConfig(episodeName, LevelHandlerType::Regular); });
}

// 0 stands for an empty or unknown name as well as for an episode without levels; FindEpisode logs
// the first two.
int32_t KitchenController::GetLevelsAmount(const std::string& episodeName) const {
    const auto config = TryGetEpisodeLevelsConfig(episodeName);
    return config ? static_cast<int32_t>(config->KitchenLevelInfo.Levels.size()) : 0;
}

// Takes the level from the kitchen's own config, whereas BalanceController has those played with
// words. An invalid id gives null before any provider is asked.
std::shared_ptr<const LevelInfo> KitchenController::GetLevelInfoById(const LevelId& levelId) const {
    const auto config = levelId.IsValid() ? TryGetKitchenLevelsConfig(levelId) : nullptr;
    return config ? Share(config, FindAt(config->KitchenLevelInfo.Levels, levelId.LevelIndex)) : nullptr;
}

// Either config may be null, for an invalid level or an unknown kitchen, and is passed on like
// that, so the receiver must expect it.
BalanceConfigProvider KitchenController::GetBalanceConfigProvider(const LevelId& level) const {
    return {level, TryGetKitchenConfig(level), TryGetKitchenLevelsConfig(level),
            _defsController.BalanceInfo()};
}

// Returns one member of the level's KitchenBalance, chosen by a pointer to member, so that the
// getters below share the same checks. The message is logged for an invalid id only, with the id
// as its argument {0}; a kitchen that is not found gives null without it.
template <class Part>
std::shared_ptr<const Part> KitchenController::GetPart(const LevelId& levelId, Part KitchenBalance::* part,
                                                       std::string_view invalidMessage) const {
    if (!levelId.IsValid()) {
        TraceError(invalidMessage, levelId);
        return nullptr;
    }
    const auto config = TryGetKitchenConfig(levelId);
    // The raw pointer is needed because shared_ptr has no operator for pointers to members. The
    // config goes along since the part lies inside it.
    return config ? Share(config, &(config.get()->*part)) : nullptr;
}

std::shared_ptr<const std::vector<AliasInfo>> KitchenController::GetAliasInfos(const LevelId& levelId) const {
    return GetPart(levelId, &KitchenBalance::Aliases,
                   "KitchenController.GetOrderInfos: can't get order infos by levelId \"{0}\" input is "
                   "invalid");
}

bool KitchenController::IsNeedToCheckAddonsInOrder(const LevelId& levelId) const {
    const auto isNeeded = GetPart(levelId, &KitchenBalance::CheckAddonsInOrder,
                                  "KitchenController.IsNeedToCheckAddonsInOrder: can't get order infos by "
                                  "levelId \"{0}\" input is invalid");
    // The first test is for the pointer, the second for the flag itself. Testing only the pointer
    // would answer true for any kitchen that was found, and a kitchen that was not found counts as
    // false.
    return isNeeded && *isNeeded;
}

std::shared_ptr<const std::vector<FoodInfo>> KitchenController::GetFoodInfos(
    const LevelId& targetLevel) const {
    return GetPart(targetLevel, &KitchenBalance::Foods,
                   "KitchenController.GetFoodInfos: can't get food infos: input is invalid");
}

std::shared_ptr<const FoodInfo> KitchenController::GetFoodInfo(const std::string& foodName,
                                                               const LevelId& targetLevel) const {
    // Checked here, ahead of GetFoodInfos, so that the log shows the food's name along with the
    // level.
    if (foodName.empty() || !targetLevel.IsValid()) {
        TraceError(
            "KitchenController.GetFoodInfo: can't get food info for food name {0} for level {1}: input is "
            "invalid",
            foodName, targetLevel);
        return nullptr;
    }
    const auto foods = GetFoodInfos(targetLevel);
    const FoodInfo* food = foods ? FindByName(*foods, foodName) : nullptr;
    // This also covers a kitchen without a config, so the line in the log does not prove that the
    // kitchen itself was found.
    if (!food) {
        TraceError("KitchenController.GetFoodInfo: can't get food info by name {0} : food not found",
                   foodName);
    }
    return Share(foods, food);
}

// A food that the kitchen does not have counts as no addon. Unlike GetFoodInfo, this does not log
// the unknown name, so it suits foods that may be absent.
bool KitchenController::IsAddonFood(const LevelId& level, const std::string& foodName) const {
    const auto config = TryGetKitchenConfig(level);
    const FoodInfo* food = config ? FindByName(config->Foods, foodName) : nullptr;
    return food && food->IsAddon;
}

std::shared_ptr<const std::vector<MachineInfo>> KitchenController::GetMachinesInfo(
    const LevelId& targetLevel) const {
    return GetPart(targetLevel, &KitchenBalance::Machines,
                   "KitchenController.GetFoodInfos: can't get food infos: input is invalid");
}

std::shared_ptr<const MachineInfo> KitchenController::GetMachineInfo(const std::string& machineName,
                                                                     const LevelId& targetLevel) const {
    const auto machines = GetMachinesInfo(targetLevel);
    // For an invalid level GetPart has logged already, so two lines appear in the log.
    if (!machines) {
        TraceError("KitchenController.GetUpgradeInfo: can't get machines info");
        return nullptr;
    }
    if (machineName.empty()) {
        TraceError("KitchenController.GetUpgradeInfo: can't get machine info: no such machine");
        return nullptr;
    }
    // A name that is not among the machines is not logged, while GetFoodInfo does log an unknown
    // food.
    return Share(machines, FindByName(*machines, machineName));
}

std::shared_ptr<const UpgradesInfo> KitchenController::GetUpgradesInfo(const LevelId& targetLevel) const {
    return GetPart(targetLevel, &KitchenBalance::UpgradesInfo,
                   "KitchenController.GetUpgradesInfos: can't get food infos: input is invalid");
}

// The upgrades are copied, so the result does not depend on the config staying loaded. It is empty
// when the kitchen is not found.
std::vector<UpgradeInfo> KitchenController::GetUpgradableUpgrades(const LevelId& targetLevel) const {
    std::vector<UpgradeInfo> upgradable;
    if (const auto upgrades = GetUpgradesInfo(targetLevel)) {
        for (const UpgradeInfo& upgrade : upgrades->Upgrades) {
            // With a single level there is nothing to upgrade to.
            if (upgrade.Levels.size() > 1) upgradable.push_back(upgrade);
        }
    }
    return upgradable;
}

// Gives the index in the upgrade's Levels that is recommended at this game level, not the level's
// number as counted from 1.
int32_t KitchenController::GetUpgradeLevel(const std::string& upgradeName, const LevelId& levelId) const {
    const auto upgrades = GetUpgradesInfo(levelId);
    const UpgradeInfo* upgrade = upgrades ? upgrades->GetUpgradeByName(upgradeName) : nullptr;
    if (!upgrade) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Gameplay, "Can't find upgrade {0} on level {1}", upgradeName,
                                  levelId);
        // The same value is returned for an upgrade whose recommendations all lie ahead, but only
        // an unknown upgrade is logged. Callers must rule out -1 before they use the result as an
        // index.
        return -1;
    }
    int32_t last = -1;
    for (size_t i = 0; i < upgrade->Levels.size(); ++i) {
        // The last match wins. With recommendations at 0, 5 and 12, game level index 7 passes the
        // first two and gives 1. The loop does not stop at the first miss, so with 0, 9 and 5 the
        // same index gives 2.
        if (upgrade->Levels[i].RecommendationLevel <= levelId.LevelIndex) last = static_cast<int32_t>(i);
    }
    return last;
}

}  // namespace Rerorod
