#include "game/core/controller/BalanceController.h"

#include "game/config/crosswords/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/prestige/PrestigeSettingsConfig.h"
#include "game/context/OrvantaContext.h"
#include "game/core/controller/LocaleController.h"
#include "game/core/controller/ProgressControllers.h"
#include "game/core/state/GameState.h"
#include "ql/core/Log.h"

namespace Rerorod {

BalanceController::BalanceController(GameState& owner) : StateController(owner) {}

BalanceController::~BalanceController() = default;

void BalanceController::PostLoad() {
    StateController::PostLoad();
    TryRefreshConfig();
}

void BalanceController::TryRefreshConfig() {
    _levelsConfigs.Clear();
    _crosswordsConfigs.Clear();
}

template <class Config>
static std::shared_ptr<const Config> FindOrLoad(
    Runtime::OrderedMap<std::string, std::shared_ptr<const Config>>& known, const std::string& variant) {
    if (const auto* present = known.Find(variant)) return *present;
    const auto config = OrvantaContext::Instance().ConfigsLoader->GetLatest<Config>(variant);
    if (config) return known.Add(variant, config);
    QL::Log::TraceErrorFormat(QL::LogTag::Configs, "Loading embedded {0} for '{1}' failed!",
                              Runtime::ShortTypeName<Config>(), variant);
    return nullptr;
}

std::shared_ptr<const GameLevelsConfig> BalanceController::TryGetLevelsConfig(LevelHandlerType type) {
    using enum LevelHandlerType;
    if (type != Regular && type != Prestige) return nullptr;
    const std::string round = type == Prestige ? GetCurrentRoundVariant() : "";
    return FindOrLoad(_levelsConfigs,
                      Owner.LocaleController->CurrentLocaleCode() + (round.empty() ? "" : "_" + round));
}

std::shared_ptr<const CrosswordsConfig> BalanceController::TryGetCrosswordsLevelsConfig(
    LevelHandlerType type) {
    using enum LevelHandlerType;
    if (type != CrosswordRegular && type != CrosswordPrestige) return nullptr;
    return FindOrLoad(_crosswordsConfigs, type == CrosswordPrestige ? GetCurrentRoundVariant() : "");
}

std::string BalanceController::GetCurrentRoundVariant() const {
    const auto settings = OrvantaContext::Instance().ConfigsLoader->GetLatest<PrestigeSettingsConfig>();
    if (!settings) return {};
    const int32_t roundIndex = Owner.ProgressController->PrestigeRoundIndex();
    for (const PrestigeSettingsRoundInfo& round : settings->Rounds) {
        if (round.Condition && round.Condition->CheckValue(roundIndex)) return round.Variant;
    }
    return {};
}

/// The level shares the life of its config.
template <class Level, class Config>
static std::shared_ptr<const Level> LevelAt(const std::shared_ptr<const Config>& config,
                                            const std::vector<Level>& levels, int32_t index) {
    if (index >= std::ssize(levels)) return nullptr;
    return {config, &levels[static_cast<size_t>(index)]};
}

std::shared_ptr<const LevelInfo> BalanceController::GetLevelInfoById(const LevelId& levelId) {
    if (!LevelId::CheckLevelValid(levelId, false)) return nullptr;
    const auto config = TryGetLevelsConfig(levelId.LevelType);
    return config ? LevelAt(config, config->KitchenLevelInfo.Levels, levelId.LevelIndex) : nullptr;
}

std::shared_ptr<const CrosswordsLevelInfo> BalanceController::GetCrosswordsLevelInfoById(
    const LevelId& levelId) {
    if (!LevelId::CheckLevelValid(levelId, false)) return nullptr;
    const auto config = TryGetCrosswordsLevelsConfig(levelId.LevelType);
    return config ? LevelAt(config, config->Levels, levelId.LevelIndex) : nullptr;
}

int32_t BalanceController::GetLevelsCount(LevelHandlerType type) {
    if (const auto phrases = TryGetLevelsConfig(type))
        return static_cast<int32_t>(phrases->KitchenLevelInfo.Levels.size());
    const auto crosswords = TryGetCrosswordsLevelsConfig(type);
    return crosswords ? static_cast<int32_t>(crosswords->Levels.size()) : 0;
}

}  // namespace Rerorod
