/*
 * Asks for a level in both configs by its id and keeps what comes back, so the difficulty can be
 * read later without another lookup, while trophies depend on the progress at the moment of the
 * call.
 */
#include "game/screens/level/PlayedLevel.h"

#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

PlayedLevel PlayedLevel::Of(const LevelId& id) {
    BalanceController& levels = *GameState::Instance().BalanceController;
    return {id, levels.GetLevelInfoById(id), levels.GetCrosswordsLevelInfoById(id)};
}

// A level that neither config knows counts as Normal.
DifficultyGrade PlayedLevel::Difficulty() const {
    if (Phrase) return Phrase->DifficultyGrade;
    return Crossword ? Crossword->DifficultyGrade : DifficultyGrade::Normal;
}

// Zero for levels outside prestige, and for prestige levels while no prestige is running.
int32_t PlayedLevel::Trophies() const {
    const ProgressController& progress = *GameState::Instance().ProgressController;
    return Id.IsPrestige() && progress.IsPrestigeRunning() ? progress.PrestigeTrophiesReward() : 0;
}

}  // namespace Rerorod
