/*
 * Finds the levels that are played with words and keeps each config that was read under a name
 * made of locale and round. The two getters by type choose the cache and pass on to FindLevels,
 * which asks the loader in OrvantaContext and falls back when a prestige variant is missing.
 * Lookups by id and the counts go through these getters, so they see the same configs until
 * ReloadCurrentConfig clears both caches. AreLevelsOutdated asks the loader directly and leaves
 * the caches alone.
 */
#include "game/core/levels/BalanceController.h"

#include "game/config/ConfigUtils.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "ql/log/LogOnce.h"

namespace Rerorod {

BalanceController::BalanceController(GameState& owner) : StateController(owner) {}

BalanceController::~BalanceController() = default;

void BalanceController::PostLoad() {
    StateController::PostLoad();
    ReloadCurrentConfig();
}

// Configs handed out earlier stay valid for whoever holds them, but the next request may return
// another object, so results from before and after should not be mixed.
void BalanceController::ReloadCurrentConfig() {
    _levelsConfigs.Clear();
    _crosswordsConfigs.Clear();
}

// The two overloads let the FindLevels template count the levels of either config.
static int32_t CountLevels(const GameLevelsConfig& config) {
    return static_cast<int32_t>(config.KitchenLevelInfo.Levels.size());
}
static int32_t CountLevels(const CrosswordsConfig& config) {
    return static_cast<int32_t>(config.Levels.size());
}

template <class Config>
std::shared_ptr<const Config> BalanceController::FindLevels(ByVariant<Config>& known,
                                                            const std::string& locale, bool isPrestige,
                                                            std::string_view failure) const {
    const PrestigeController& prestige = *Owner.ProgressController->PrestigeController;
    // Locale "en" with round "Gold" gives "en_Gold"; when one part is empty, the other stands
    // without the underscore.
    const auto nameOf = [&](const std::string& round) {
        return locale + (locale.empty() || round.empty() ? "" : "_") + round;
    };
    // The key holds locale and round, so a change of either looks up another entry and needs no
    // clearing.
    return FindOrLoad(
        known, nameOf(isPrestige ? prestige.GetCurrentRoundVariant() : ""), failure,
        [&](const std::string& name) {
            QL::IConfigsLoader& loader = *OrvantaContext::Instance().ConfigsLoader;
            const auto levels = loader.GetLatest<Config>(name);
            // A name equal to the locale already means the regular levels, so there is nothing
            // left to fall back to.
            if (levels || name == locale) return levels;
            QL::LogErrorOnce(QL::LogTag::Configs, failure, name);
            const auto usual = loader.GetLatest<Config>(nameOf(prestige.GetShippedRoundVariant()));
            // The player's place must be in it.
            const bool isLongEnough = usual && CountLevels(*usual) > prestige.CurrentPrestigeLevelIndex();
            // Indexes start at 0: a player at index 40 needs at least 41 levels. If the usual
            // round is missing or shorter, the regular levels take its place, and these may be
            // null too.
            return isLongEnough ? usual : loader.GetLatest<Config>(locale);
        });
}

std::shared_ptr<const GameLevelsConfig> BalanceController::TryGetLevelsConfig(LevelHandlerType type) {
    using enum LevelHandlerType;
    // GetLevelsCount relies on this null to tell phrases from crosswords.
    if (type != Regular && type != Prestige) return nullptr;
    return FindLevels(_levelsConfigs, Owner.LocaleController->CurrentLocaleCode(), type == Prestige,
                      "Loading embedded GameLevelsConfig for '{0}' failed!");
}

std::shared_ptr<const CrosswordsConfig> BalanceController::TryGetCrosswordsLevelsConfig(
    LevelHandlerType type) {
    using enum LevelHandlerType;
    if (type != CrosswordRegular && type != CrosswordPrestige) return nullptr;
    return FindLevels(_crosswordsConfigs, "", type == CrosswordPrestige,
                      "Loading embedded CrosswordsConfig for '{0}' failed!");
}

std::shared_ptr<const LevelInfo> BalanceController::GetLevelInfoById(const LevelId& levelId) {
    if (!LevelId::CheckLevelValid(levelId, false)) return nullptr;
    const auto config = TryGetLevelsConfig(levelId.LevelType);
    // The level lives inside the config, so the config is handed over together with the pointer to
    // it.
    return config ? Share(config, FindAt(config->KitchenLevelInfo.Levels, levelId.LevelIndex)) : nullptr;
}

std::shared_ptr<const CrosswordsLevelInfo> BalanceController::GetCrosswordsLevelInfoById(
    const LevelId& levelId) {
    if (!LevelId::CheckLevelValid(levelId, false)) return nullptr;
    const auto config = TryGetCrosswordsLevelsConfig(levelId.LevelType);
    return config ? Share(config, FindAt(config->Levels, levelId.LevelIndex)) : nullptr;
}

bool BalanceController::AreLevelsOutdated(LevelHandlerType type) const {
    QL::IConfigsLoader& loader = *OrvantaContext::Instance().ConfigsLoader;
    // The loader sets this flag. Whatever config it finds is not kept, so the levels in play do
    // not change by asking.
    bool isOutdated = false;
    if (type == LevelHandlerType::CrosswordRegular)
        loader.GetOutdatable<CrosswordsConfig>(isOutdated);
    else
        loader.GetOutdatable<GameLevelsConfig>(isOutdated, Owner.LocaleController->CurrentLocaleCode());
    return isOutdated;
}

int32_t BalanceController::GetLevelsCount(LevelHandlerType type) {
    // No type passes both getters, so at most one of them finds a config; 0 means that neither
    // did.
    if (const auto phrases = TryGetLevelsConfig(type)) return CountLevels(*phrases);
    const auto crosswords = TryGetCrosswordsLevelsConfig(type);
    return crosswords ? CountLevels(*crosswords) : 0;
}

bool BalanceController::HasLevel(const LevelId& levelId) {
    // Counts the levels of the config in use now, which is loaded first if nobody has asked for it
    // yet.
    return levelId.LevelIndex < GetLevelsCount(levelId.LevelType);
}

}  // namespace Rerorod
