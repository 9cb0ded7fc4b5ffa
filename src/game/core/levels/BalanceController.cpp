#include "game/core/levels/BalanceController.h"

#include "game/config/ConfigUtils.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

BalanceController::BalanceController(GameState& owner) : StateController(owner) {}

BalanceController::~BalanceController() = default;

void BalanceController::PostLoad() {
    StateController::PostLoad();
    ReloadCurrentConfig();
}

void BalanceController::ReloadCurrentConfig() {
    _levelsConfigs.Clear();
    _crosswordsConfigs.Clear();
}

template <class Config>
static std::shared_ptr<const Config> GetLatest(const std::string& variant) {
    return OrvantaContext::Instance().ConfigsLoader->GetLatest<Config>(variant);
}

std::shared_ptr<const GameLevelsConfig> BalanceController::TryGetLevelsConfig(LevelHandlerType type) {
    using enum LevelHandlerType;
    if (type != Regular && type != Prestige) return nullptr;
    const std::string round = type == Prestige ? GetCurrentRoundVariant() : "";
    return FindOrLoad(_levelsConfigs,
                      Owner.LocaleController->CurrentLocaleCode() + (round.empty() ? "" : "_" + round),
                      "Loading embedded GameLevelsConfig for '{0}' failed!", &GetLatest<GameLevelsConfig>);
}

std::shared_ptr<const CrosswordsConfig> BalanceController::TryGetCrosswordsLevelsConfig(
    LevelHandlerType type) {
    using enum LevelHandlerType;
    if (type != CrosswordRegular && type != CrosswordPrestige) return nullptr;
    return FindOrLoad(_crosswordsConfigs, type == CrosswordPrestige ? GetCurrentRoundVariant() : "",
                      "Loading embedded CrosswordsConfig for '{0}' failed!", &GetLatest<CrosswordsConfig>);
}

std::string BalanceController::GetCurrentRoundVariant() const {
    return Owner.ProgressController->PrestigeController->GetCurrentRoundVariant();
}

std::shared_ptr<const LevelInfo> BalanceController::GetLevelInfoById(const LevelId& levelId) {
    if (!LevelId::CheckLevelValid(levelId, false)) return nullptr;
    const auto config = TryGetLevelsConfig(levelId.LevelType);
    return config ? Share(config, FindAt(config->KitchenLevelInfo.Levels, levelId.LevelIndex)) : nullptr;
}

std::shared_ptr<const CrosswordsLevelInfo> BalanceController::GetCrosswordsLevelInfoById(
    const LevelId& levelId) {
    if (!LevelId::CheckLevelValid(levelId, false)) return nullptr;
    const auto config = TryGetCrosswordsLevelsConfig(levelId.LevelType);
    return config ? Share(config, FindAt(config->Levels, levelId.LevelIndex)) : nullptr;
}

int32_t BalanceController::GetLevelsCount(LevelHandlerType type) {
    if (const auto phrases = TryGetLevelsConfig(type))
        return static_cast<int32_t>(phrases->KitchenLevelInfo.Levels.size());
    const auto crosswords = TryGetCrosswordsLevelsConfig(type);
    return crosswords ? static_cast<int32_t>(crosswords->Levels.size()) : 0;
}

}  // namespace Rerorod
